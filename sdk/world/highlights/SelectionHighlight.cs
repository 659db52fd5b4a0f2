/*
 * Fades a sprite frame in around a target and out again. The ShowHighlight overloads all end in
 * ShowRoutine, which waits until an earlier frame has faded before it places the new one; Follow
 * then keeps it on a moving object. A press or the back key queues Hide, which plays the fade in
 * reverse and deactivates the frame at its end.
 */
namespace Vantor.SDK;

/// <summary>The frame around the object that the player tapped. It is hidden at the next press or the back key.</summary>
public class SelectionHighlight : SceneComponent
{
    const float FadeTime = 0.2f;

    [Stored, Description("moved onto the selected object")]
    Transform highlight;

    [Stored, Description("the frame itself, active while it is seen")]
    SpritePainter sprite;

    [Stored, Description("playing it forward shows the frame")]
    AlphaTween alphaTweener;

    [Description("the frame's size as a share of the object's, for width and depth")]
    public Vector2 Scale = Vector2.One;
    public Vector3 Offset = new(0.15f, 0.1f, 0.15f);

    [Description("added to both sides")]
    public float Padding = 0.1f;

    List<Delay.Condition> queueConditions;
    Transform activeTransform;
    Coroutine showRoutine;

    public static SelectionHighlight instance { get; private set; }

    SceneObject Frame => sprite.SceneObject;

    /// <summary>A map object was tapped.</summary>
    public virtual void SelectTransform(IMapObject mapobject)
    {
        if (mapobject != null && Map.CurrentMode == Map.MapControlMode.Normal)
            ShowHighlight(mapobject, mapobject.IsDynamic);
    }

    public void ShowHighlight(IMapObject mapObject, bool doFollow = false) =>
        ShowHighlight(mapObject.transform, mapObject.GetSize(true), doFollow);

    /// <summary>Shows the frame until the next press.</summary>
    public void ShowHighlight(Transform target, Vector3 size, bool doFollow)
    {
        // A hide still queued from an earlier press would otherwise close the new frame.
        Delay.RemoveQueue(this);
        GameCamera.OnPreClick -= HideAfterPress;
        // The removal just before this keeps one subscription, however many selections are made
        // without a press between them.
        GameCamera.OnPreClick += HideAfterPress;
        // This also ends Follow for the former target, which would otherwise keep pulling the
        // frame back to it.
        StopAllCoroutines();
        activeTransform = target;
        showRoutine = StartCoroutine(ShowRoutine(() =>
        {
            // The target may have been destroyed while the older frame was fading.
            if (target == null)
                return;
            EnableHighlight(size);
            highlight.Position = target.Position + Offset;
            if (doFollow)
                StartCoroutine(Follow(target));
        }));
    }

    /// <summary>Shows the frame at a fixed place.</summary>
    public void ShowHighlight(Vector3 center, Vector3 size)
    {
        StopAllCoroutines();
        showRoutine = StartCoroutine(ShowRoutine(() =>
        {
            EnableHighlight(size);
            highlight.Position = center + Offset;
        }));
    }

    public void Hide()
    {
        if (!Frame.ActiveInTree)
            return;
        this.StopCoroutine(ref showRoutine);
        FadeOut();
    }

    protected override void WhenCreated()
    {
        instance = this;
        // An object that the player may not touch must not keep the frame.
        queueConditions = [.. Delay.Condition.Defaults];
        // The list is a copy, so the removal leaves the shared defaults unchanged.
        queueConditions.RemoveAll(static condition => condition is QueueConditionRestrictions);
        Frame.SetActive(false);
        // The back key closes a building's window without a press.
        GUIManager.OnReturn += HideAfterPress;
        Map.OnObjectClick += SelectTransform;
        Map.OnObjectRemove += ObjectRemoved;
    }

    protected override void WhenStarted() => alphaTweener.Duration = FadeTime;

    protected override void WhenDestroyed()
    {
        // Another instance may have taken over the static reference, which must then stay.
        if (instance == this)
            instance = null;
        Delay.RemoveQueue(this);
        GameCamera.OnPreClick -= HideAfterPress;
        GUIManager.OnReturn -= HideAfterPress;
        Map.OnObjectClick -= SelectTransform;
        Map.OnObjectRemove -= ObjectRemoved;
    }

    void HideAfterPress(bool isClicksAllowed)
    {
        // One press queues one hide; the next ShowHighlight for a target subscribes again.
        GameCamera.OnPreClick -= HideAfterPress;
        Delay.CallInQueueLate(Hide, this, conditions: queueConditions);
    }

    void ObjectRemoved(IMapObject obj)
    {
        if (activeTransform != null && EngineObject.IsAlive(obj) && obj.transform == activeTransform)
            Hide();
    }

    /// <summary>An older frame fades out first.</summary>
    IEnumerator ShowRoutine(Action onShow)
    {
        if (Frame.ActiveInTree)
            FadeOut();
        // The callback set in FadeOut clears ActiveSelf, which ends this wait.
        while (Frame.ActiveSelf)
            yield return null;
        yield return null;
        onShow();
        showRoutine = null;
    }

    /// <summary>
    /// Runs apart from showRoutine, so Hide does not stop it and the frame stays on a moving object
    /// while fading out. It hides the frame itself once the target is gone.
    /// </summary>
    IEnumerator Follow(Transform target)
    {
        while (target != null)
        {
            highlight.Position = target.Position + Offset;
            yield return null;
        }
        Hide();
    }

    void FadeOut()
    {
        alphaTweener.SetFinished(() => Frame.SetActive(false));
        alphaTweener.PlayReverse();
    }

    void EnableHighlight(Vector3 size)
    {
        Frame.SetActive(true);
        // The callback left by FadeOut would otherwise deactivate the frame when the fade-in
        // finishes.
        alphaTweener.ClearFinished();
        alphaTweener.PlayForward();
        // The object's depth, Z, becomes the sprite's height. A 2 by 3 object at scale 1 with
        // padding 0.1 gets a frame of 2.1 by 3.1.
        sprite.Size = new Vector2(size.X, size.Z) * Scale + new Vector2(Padding);
    }
}
