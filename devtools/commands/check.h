#pragma once

#include "engine/data/type.h"

#include <set>

struct Stall;
struct Tutorial;

// Everything is read by the code that reads it in play; whatever that or these checks complain about is a problem.
std::set<std::string> findAllProblems();

void needDrawing(const Origin& where, const std::string& name);
void needText(const Origin& where, const std::string& key);
void checkTable(const Stall& stall);  // whether its files agree
void checkPlay(const Stall& stall);   // whether all of its levels can be played
void checkCarnival();
void checkReferences();  // in the scene that is open: whether each leads somewhere
void checkTexts();       // whether the game asks for each, and has each that it asks for
// Against the scene that is open: it must have all that the lines speak of.
void checkThingsOf(const Tutorial& tutorial, const std::set<std::string>& madeInPlay = {});
// Names and tags in the scene that is open, those that are switched off too.
std::set<std::string> namesInScene();
