namespace Vantor.Game;

/// <summary>A part of <see cref="UITutorialController"/> that shows the record with its key.</summary>
public class UITutorialPart : SceneComponent
{
    [Description("the key of the records that it shows")]
    public string key = "";

    public virtual void Open(UITutorialData data) { }

    /// <summary>Resets the part. Every part gets this call before any gets its record.</summary>
    public virtual void PreOpen() { }

    protected override void WhenCreated() => UITutorialController.RegPart(this);

    protected override void WhenDestroyed() => UITutorialController.UnregPart(this);
}
