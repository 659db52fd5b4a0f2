namespace Vantor.Game;

/// <summary>Switches the look of an entity with a <see cref="CCRepairable"/>.</summary>
public class CCRepairableView : CCRepairableViewBase
{
    [Stored, Description("its modes are Broken, InProgress, Ready and Complete")]
    ModeSwitcher modeSwitcher;

    public CCRepairable.State Mode
    {
        get => (CCRepairable.State)modeSwitcher.Mode;
        set => modeSwitcher.Mode = (int)value;
    }

    protected override void CheckState() => Mode = State;
}
