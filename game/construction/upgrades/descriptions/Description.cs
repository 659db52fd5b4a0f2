// In the game's own namespace this name would hide the attribute that describes stored fields.
namespace Vantor.Game.Descriptions;

/// <summary>What windows show of an upgrade.</summary>
public class Description(Sprite icon, string help, IconWithText[] subicons = null) : IconWithText(icon, "")
{
    /// <summary>What the upgrade adds or changes; may be null.</summary>
    public IconWithText[] Subicons = subicons;

    public List<Stats> StatsValue = [];

    /// <summary>The key of the help text, or the text itself.</summary>
    public string Help = help;

    public bool hintSubIcon;

    public Sprite hintIcon => hintSubIcon && Subicons is [var first, ..] ? first.Icon : Icon;

    /// <summary>A value before and after the upgrade.</summary>
    public class Stats(double oldNumber, double newNumber, string oldValue, string newValue)
    {
        public readonly double OldValueNumber = oldNumber, NewValueNumber = newNumber;
        public readonly string OldValue = oldValue, NewValue = newValue;

        public Stats(double oldNumber, double newNumber) : this(oldNumber, newNumber, oldNumber.ToStringShortened(), newNumber.ToStringShortened()) { }

        /// <summary>What the values belong to; may be null.</summary>
        public Sprite Icon { get; init; }
    }
}
