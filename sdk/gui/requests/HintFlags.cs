namespace Vantor.SDK;

public enum HintFlags
{
    /// <summary>The description is the text itself, not a language key.</summary>
    CleanDescription = 1,
    /// <inheritdoc cref="CleanDescription"/>
    LocalizedDescription = 1,
    WideX2 = 2,
    WideX3 = 4,
    Bonus = 8,
    Alternate = 16,
    TimerStopped = 32,
    DoNotShowOwnedCount = 64,
}
