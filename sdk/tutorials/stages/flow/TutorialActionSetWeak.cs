namespace Vantor.SDK;

/// <summary>A weak tutorial lets the game save. A weak quest act is not played again after a restart.</summary>
public class TutorialActionSetWeak : TutorialAction
{
    [Description("a weak lesson lets the game save while it runs")] public bool IsWeak = true;

    protected override void Begin()
    {
        Owner.IsWeak = IsWeak;
        Complete();
    }
}
