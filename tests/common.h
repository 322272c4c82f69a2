#pragma once

#include "engine/common.h"

#include <gtest/gtest.h>
