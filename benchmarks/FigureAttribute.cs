namespace Cloverfold.Bench;

/// <summary>
/// Marks a static method that measures one figure and returns it. Each runs in a process of its own, where the engine has started
/// without a window.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FigureAttribute(string name, double goal, string unit) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The highest value that meets the goal.</summary>
    public double Goal { get; } = goal;

    public string Unit { get; } = unit;

    /// <summary>Makes the goal a minimum instead of a maximum.</summary>
    public bool MoreIsBetter { get; set; }

    /// <summary>The measurement may take minutes instead of seconds.</summary>
    public bool IsSlow { get; set; }

    /// <summary>The engine starts with the saved game of <see cref="FinishedFarm"/>, at the time when it was saved.</summary>
    public bool OnFinishedFarm { get; set; }
}
