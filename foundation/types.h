/*
 * Declares the one call that registers the foundation's component types.
 */
#pragma once

void addFoundationTypes();
