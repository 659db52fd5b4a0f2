/*
 * Opens UITraningAnimation with the chosen film and completes when that window closes. While it
 * runs, GameCamera lets the player use the window's button, and End takes this permission back.
 */
namespace Vantor.Game;

/// <summary>Shows a teaching film and waits until the player closes it.</summary>
public class TutorialActionShowAnimation : TutorialAction
{
    [Description("the teaching film to show")] public TraningAnimationEnum typeAnim = TraningAnimationEnum.sowFields;

    [Description("the film can be closed at once")]
    public bool CanSkip;

    UITraningAnimation window;

    protected override void Begin()
    {
        window = WindowBase.GetElement<UITraningAnimation>();
        GameCamera.Allow(this, GameCamera.Restrictions.None, [window.OkButton]);
        window.PlayAnim(typeAnim, CanSkip);
        // The window can refuse to open, for instance when it has no films, and then no closing
        // would ever be reported.
        if (window.IsOpened)
            window.OnThisClosed += Complete;
        else
            GiveUp("its window did not open");
    }

    protected override void End()
    {
        if (window != null)
            window.OnThisClosed -= Complete;
        GameCamera.Disallow(this);
    }
}
