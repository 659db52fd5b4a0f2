/*
 * Starts the tween in the direction that forward chooses and, with hardSwitch, also puts it at the
 * end of that direction.
 */
namespace Vantor.SDK;

/// <summary>Plays a tween towards one of its ends when this mode is chosen.</summary>
public class SwitchTweener : ModeSwitcher.SwitchData<SwitchTweener>
{
    public TweenBase tweener;
    public bool forward = true;

    [Description("jumps to that end at once")]
    public bool hardSwitch;

    public override void Apply(bool _isDefault)
    {
        if (tweener == null)
            return;
        if (forward)
            tweener.PlayForward();
        else
            tweener.PlayReverse();
        // This follows the play call, which has already chosen the direction, so playing forward
        // lands on the end and playing in reverse on the beginning.
        if (hardSwitch && forward)
            tweener.ResetToEnd();
        else if (hardSwitch)
            tweener.ResetToBeginning();
    }

    public override IEnumerable<SwitchTweener> GetDefaults(IEnumerable<SwitchTweener> _allData) => null;

    public override bool Equals(SwitchTweener other) =>
        other != null && tweener == other.tweener && forward == other.forward && hardSwitch == other.hardSwitch;
}
