namespace Vantor.Game;

/// <summary>The picture of a construction site in one state.</summary>
public class StateSettings
{
    public enum Mode : byte
    {
        Custom = 0,
        UseBroken = 1,
        UseNormal = 2,
    }

    public ConstructionState State;

    [Description("whether it shows its own Icon, that of the broken state, or the finished building")]
    public Mode SelectedMode;

    public Sprite Icon;
}
