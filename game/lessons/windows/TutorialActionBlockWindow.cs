namespace Vantor.Game;

/// <summary>Keeps some windows from opening until the lesson stops. There is one block in the game; a stage without types lifts it.</summary>
public class TutorialActionBlockWindow : TutorialAction
{
    const float MessageSeconds = 2.5f;

    static readonly List<WindowBase> wnds = [];
    static ITutorialStageController BlockOwner;
    static StringLocale BlockMessage;

    [Description("the classes of the windows")]
    public TypeSerialized[] Types = [];

    [Description("what the player is told instead")]
    public StringLocale BlockText = "quest_required_noname";

    protected override void Begin()
    {
        Lift(BlockOwner);
        if (Types.Length > 0)
        {
            (BlockOwner, BlockMessage) = (Root, BlockText);
            // The stop event also comes when a profile load cuts the lesson off.
            Root.OnStopEvent += Lift;
            foreach (var type in Types)
                if (WindowBase.GetElement(type) is { } window)
                {
                    wnds.Add(window);
                    window.CanOpen += CanOpen;
                }
        }
        Complete();
    }

    protected override string Autoname() => Types.Length > 0 ? $"Block {Types.Length} window(s)" : "Unblock all windows";

    static bool CanOpen()
    {
        if (BlockMessage.IsAssigned())
            SoaringText.Show(BlockMessage, MessageSeconds);
        return false;
    }

    static void Lift(ITutorialStageController owner)
    {
        if (owner != null)
            owner.OnStopEvent -= Lift;
        foreach (var window in wnds)
            window.CanOpen -= CanOpen;
        wnds.Clear();
        (BlockOwner, BlockMessage) = (null, null);
    }
}
