namespace Vantor.Game;

/// <summary>A kind of need. It only chooses the pet's animation.</summary>
public enum MetricType : byte
{
    Hunger = 0,
    Warmth = 1,
    Happiness = 2,
    Thirst = 3,
}
