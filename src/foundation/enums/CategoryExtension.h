#pragma once

#include "foundation/enums/ContentEnums.h"

#include <string>
#include <vector>

namespace Plumvine
{

bool IsMainCategory(Category);
Category GetMainCategory(Category);

// A main category stands for its first sub-category.
Category SelectedCategory(Category);

// Begins with None.
std::vector<Category> GetMainCategoryList();

// Those of the category's main category; empty for None.
std::vector<Category> GetSubCategoryList(Category);

// In a namespace of its own, or it would hide the type LocalKey.
namespace CategoryExtension
{
std::string LocalKey(Category);
}

}
