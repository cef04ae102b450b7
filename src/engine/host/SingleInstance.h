#pragma once

// One running app for each data folder: two would overwrite each other's sign-in, preferences and drafts.
namespace Trellis::SingleInstance
{

// True when the folder is this process's own from now on. Otherwise the process that has it is asked to show its window. One that is
// ending is waited for.
bool Claim();

// Whether a later start has asked for the window since the last call.
bool TakeRequest();

// From now on a later start waits for the end of this process.
void StopAnswering();

}
