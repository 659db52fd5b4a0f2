namespace Cloverfold.Sounds;

/// <summary>One note, as a voice is asked for it.</summary>
/// <param name="Hertz">Its pitch.</param> <param name="Seconds">How long it is held.</param>
/// <param name="Force">0 to 1: loudness and brightness.</param> <param name="Item">Which item of a list it takes.</param>
/// <param name="From">The pitch it is slurred from, or 0.</param>
readonly record struct Note(double Hertz, double Seconds, double Force, int Item, double From, Random Chance);
