namespace Vantor.Game;

/// <summary>A small panel that springs up in a delivery window and goes away at the next press beside it.</summary>
public abstract class DeliveryPopUp : SceneComponent
{
    [Stored, Description("scales the panel from nothing to its size")] ScaleTween tweener;

    Coroutine watching;

    public bool IsShown => watching != null;

    public void Show()
    {
        PressGuard.MarkHint(SceneObject);
        SceneObject.SetActive(true);
        tweener.PlayForward();
        this.StartCoroutine(HideOnPress(), ref watching);
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        this.StopCoroutine(ref watching);
        PressGuard.MarkClosed(SceneObject);
        tweener.PlayReverse();
    }

    /// <summary>Whether a press at this point of the screen is meant for the panel.</summary>
    protected virtual bool KeepsOpen(Vector2 point) => false;

    protected override void WhenCreated() => tweener.ResetToBeginning();

    protected override void WhenDisabled()
    {
        Hide();
        tweener.ResetToBeginning();
    }

    IEnumerator HideOnPress()
    {
        do
            yield return null;
        while (!Pointer.WentDown || PressGuard.IsLate || KeepsOpen(Pointer.Position));
        Hide();
    }
}
