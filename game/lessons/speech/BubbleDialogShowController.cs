namespace Vantor.Game;

/// <summary>Shows a remark over an entity for some seconds, one at a time.</summary>
public class BubbleDialogShowController : SceneComponent
{
    Coroutine routine;
    BubbleDialog bubble;

    public void Show(EntityBase entity, float seconds, string text, IEnumerable<IItem> items = null, string itemCaption = null)
    {
        // Nothing else would close the earlier remark once its routine is stopped.
        CloseBubble();
        this.StartCoroutine(ShowBubbleDialog(entity, seconds, text, items, itemCaption), ref routine);
    }

    protected override void WhenDisabled() => CloseBubble();

    IEnumerator ShowBubbleDialog(EntityBase entity, float seconds, string text, IEnumerable<IItem> items, string itemCaption)
    {
        bubble = BubbleDialog.Show(entity, null, text, cameraFollows: false, items: items, itemCaption: itemCaption);
        yield return Yield.Seconds(seconds);
        CloseBubble();
    }

    void CloseBubble()
    {
        if (bubble != null)
            bubble.Close();
        bubble = null;
    }
}
