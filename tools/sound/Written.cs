namespace Cloverfold.Sounds;

/// <summary>One written note: when (in bars), how long (in bars), which key, how strong (0 to 1).</summary>
sealed record Written(double Start, double Length, int Key, double Force, int Strum, bool Slurred, int From);
