namespace Vantor.Game;

/// <summary>Decides what the next tap on each source among the targets gives.</summary>
public class TutorialActionSetForceToolBoxDrop : TutorialAction
{
    public ElementData elementData;

    protected override void Begin()
    {
        foreach (var source in this.TargetToolBoxes())
            source.ForceElementData = elementData;
        Complete();
    }
}
