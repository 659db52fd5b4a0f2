namespace Vantor.Game;

/// <summary>Sets how many taps each source among the targets has used.</summary>
public class TutorialActionSetToolboxTaps : TutorialAction
{
    [Description("the number of taps that the source has left")] public int countTaps;

    protected override void Begin()
    {
        foreach (var source in this.TargetToolBoxes())
            source.ForceSetCurrentCount(countTaps);
        Complete();
    }
}
