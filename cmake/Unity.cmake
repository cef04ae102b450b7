# With PLUMVINE_UNITY the files of a layer are compiled twelve at a time, and those of its tests six, which halves a build from nothing. These
# stay alone: names in their unnamed namespaces also occur in another file, or a header that they need defines macros.
file(GLOB compiled_alone ${PROJECT_SOURCE_DIR}/src/engine/host/*.cpp)
list(APPEND compiled_alone
    server/endpoints/Favorites.cpp
    server/endpoints/Illustrations.cpp
    server/endpoints/WorkshopEpisodes.cpp
    server/endpoints/WorkshopNovels.cpp
    src/api/account/ServerSettingRepository.cpp
    src/api/novels/EventBannerRepository.cpp
    src/api/novels/FavoriteNovelRepository.cpp
    src/api/scripts/WorkshopEpisodeScriptRepository.cpp
    src/api/social/RedirectListener.cpp
    src/api/wallet/RentedEpisodePurchaseRepository.cpp
    src/api/wallet/SharedTicketHistoryRepository.cpp
    src/api/wallet/TicketCatalogRepository.cpp
    src/api/workshop/IllustrationRepository.cpp
    src/api/workshop/WorkshopEpisodeRepository.cpp
    src/api/workshop/WorkshopNovelRepository.cpp
    src/app/services/WorkshopServiceEpisodes.cpp
    src/engine/drawing/Bitmap.cpp
    src/engine/http/CookieJar.cpp
    src/engine/lists/Snapper.cpp
    src/engine/platform/FileDialog.cpp
    src/engine/skeleton/SkeletonFormat.cpp
    src/engine/text/RichText.cpp
    src/engine/text/TextLayout.cpp
    src/screens/reading/favorite/FavoriteState.cpp
    src/screens/reading/viewer/EpisodePlayerView.cpp
    src/screens/wallet/history/SharedTicketHistoryScreen.cpp
    src/screens/wallet/rented/RentedEpisodePurchaseScreen.cpp
    src/ui/dialogs/WorkshopOptionPopup.cpp
    src/workshop/characters/parts/PanelSteps.cpp
    src/workshop/characters/parts/Wardrobe.cpp
    src/workshop/editor/list/EpisodeTitleItem.cpp
    src/workshop/editor/list/EpisodeTitleWidgets.cpp
    src/workshop/editor/pickers/PickerHeading.cpp
    src/workshop/novels/settlement/AdjustPremiumWriterViewPresenter.cpp
    tests/app/services/ContentServiceTest.cpp
    tests/app/services/WalletServicesTest.cpp
    tests/app/services/WorkshopServicesTest.cpp
    tests/player/SeekTest.cpp
    tests/player/characters/SpineCharacterTest.cpp
    tests/workshop/characters/CharacterViewTest.cpp
    tests/workshop/editor/ScriptStoreTest.cpp
    tools/gallery/pages/NovelWidgetsPage.cpp
    tools/journey/Gestures.cpp
    tools/journey/Journey.cpp
    tools/journey/Surroundings.cpp
    tools/programs/browse/BrowseCommands.cpp
    tools/programs/wallet/WalletCommands.cpp)
set_source_files_properties(${compiled_alone} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
