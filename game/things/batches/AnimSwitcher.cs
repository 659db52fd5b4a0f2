namespace Vantor.Game;

/// <summary>Keeps some animators in one state until it is shown, and then plays another.</summary>
public class AnimSwitcher : BatchAnimatorBase
{
    public List<Animator> Targets = [];

    [Description("the name of a state")]
    public string OffAnim = "", OnAnim = "";

    public override Coroutine Show()
    {
        Targets.ForEach(animator => animator.Play(OnAnim));
        return null;
    }

    protected override void WhenEnabled() => Targets.ForEach(animator => animator.Play(OffAnim));
}
