#pragma once

#include <stdexcept>

namespace Trellis
{

// Its message names the catalog, bundle or asset, and what is wrong with it.
class AssetError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

}
