namespace Vantor.Game;

/// <summary>Plays a puff where a used-up source vanishes.</summary>
public class UIRemoveToolboxEffect : UISubMergeElement
{
    [Stored, Description("particles on this object")] Particles removeEffect;

    protected override void OnShow() => RemoveFromBoardState.OnRemove += OnRemove;

    protected override void OnHide()
    {
        RemoveFromBoardState.OnRemove -= OnRemove;
        removeEffect.Clear();
    }

    void OnRemove(IElement element)
    {
        if (element.Board != Board)
            return;
        PlaceAt(SceneObject, element);
        removeEffect.Restart();
    }
}
