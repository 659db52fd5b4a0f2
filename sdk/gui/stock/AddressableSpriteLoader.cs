namespace Vantor.SDK;

/// <summary>Loads a large picture into an image or a world sprite while that is shown, and releases it afterwards.</summary>
public class AddressableSpriteLoader : SceneComponent
{
    [Stored] ContentReference reference;

    [Description("loads the picture when the object is enabled")]
    [Stored] bool autoLoad = true;

    [Description("releases the picture when the object is disabled")]
    [Stored] bool autoUnload = true;

    [Stored] Image image;
    [Stored] SpritePainter spriteRenderer;

    ContentOperation<Sprite> handle;

    public event Action OnSucceeded, OnFailed, OnReleased;

    public bool IsInitialized => handle.IsValid;
    public bool IsLoaded => handle.IsValid && handle.IsDone;

    public Image Image => image != null || spriteRenderer != null ? image : image = SceneObject.Get<Image>();

    public SpritePainter SpriteRenderer =>
        image != null || spriteRenderer != null ? spriteRenderer : spriteRenderer = SceneObject.Get<SpritePainter>();

    public void Load(string address) => Load(new ContentReference(address));

    public void Load(string atlasAddress, string spriteName) => Load($"{atlasAddress}[{spriteName}]");

    public void Load(ContentReference reference)
    {
        this.reference = reference;
        Release();
        if ((Image != null ? Image.Sprite : SpriteRenderer != null ? SpriteRenderer.Sprite : null) == null)
            Show(null);
        handle = ContentStore.Load<Sprite>(reference.RuntimeKey);
        handle.Completed += Completed;
    }

    public void Unload()
    {
        if (!handle.IsValid)
            return;
        Show(null);
        Release();
    }

    protected override void WhenEnabled()
    {
        if (autoLoad && !handle.IsValid && reference != null && reference.RuntimeKeyIsValid())
            Load(reference);
    }

    protected override void WhenDisabled()
    {
        if (autoUnload)
            Unload();
    }

    protected override void WhenDestroyed() => Release();

    void Completed(ContentOperation<Sprite> operation)
    {
        // The answer to an earlier load may come late.
        if (!operation.Equals(handle) || !handle.IsValid)
            return;
        if (operation.Status == ContentStatus.Succeeded)
        {
            Show(operation.Result);
            OnSucceeded?.Invoke();
        }
        else if (operation.Status == ContentStatus.Failed)
        {
            EngineLog.Error("Sprite load failed.", this);
            OnFailed?.Invoke();
        }
    }

    void Release()
    {
        if (!handle.IsValid)
            return;
        var released = handle;
        handle = default;
        released.Release();
        OnReleased?.Invoke();
    }

    /// <summary>Without a sprite it hides the target.</summary>
    void Show(Sprite sprite)
    {
        if (Image != null)
            (Image.Sprite, Image.Enabled) = (sprite, sprite != null);
        else if (SpriteRenderer != null)
            (SpriteRenderer.Sprite, SpriteRenderer.Enabled) = (sprite, sprite != null);
    }
}
