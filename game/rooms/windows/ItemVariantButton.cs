namespace Vantor.Game;

/// <summary>The button of one look.</summary>
public class ItemVariantButton : SimpleButtonItem
{
    public const int NoLock = -1;

    const int SelectedMode = 0, NotSelectedMode = 1, HiddenMode = 2, FreeMode = 2;

    [Stored, Description("its modes are selected, not selected and hidden")] ModeSwitcher buttonMode;
    [Stored, MayBeLeftOut, Description("its modes are for items, for a video and free")] ModeSwitcher priceMode;
    [Stored, MayBeLeftOut] Image preview;
    [Stored] ItemPrefab price;

    bool lastActive;

    /// <param name="lockType"><see cref="NoLock"/>, or the number of a <see cref="RoomItemGroup.LockType"/>.</param>
    public void Init(Action onClick, Sprite image, bool active, int lockType, Item price)
    {
        BindClick(onClick);
        preview.Sprite = image;
        lastActive = active;
        UpdateMode();
        priceMode.Mode = lockType == NoLock ? FreeMode : lockType;
        if (this.price != null && price != null)
            this.price.Init(price.Data, price.Label, true, false);
    }

    protected override void WhenEnabled() => Delay.Call(UpdateMode);

    protected override void WhenDisabled() => Delay.Call(UpdateMode);

    void UpdateMode()
    {
        if (this != null)
            buttonMode.Mode = !SceneObject.ActiveInTree ? HiddenMode : lastActive ? SelectedMode : NotSelectedMode;
    }
}
