namespace Vantor.Game;

/// <summary>Hides the main interface, or forces it to be shown, until the lesson stops or chooses again.</summary>
public class TutorialActionMainUI : TutorialAction
{
    public bool show;

    [UIPart, Description("the parts that it leaves alone")]
    public string[] parts = [];

    public static void ResetSetHidden(ITutorialStageController controller) => GUIManager.UIReset(controller);

    protected override void Begin()
    {
        Root.OnStopEvent -= ResetSetHidden;
        Root.OnStopEvent += ResetSetHidden;
        if (show)
            GUIManager.UIShowAll(Root, parts);
        else
            GUIManager.UIHideAll(Root, parts);
        Complete();
    }
}
