namespace Vantor.Game;

/// <summary>The player's stores beside a market's item loader.</summary>
public class StallWindow : UIStorageBase
{
    [Stored] UIComponentItemLoader loader;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SceneObject.Get<UIStorageCategoriesAndItems>().OnShowHint += static cell => GetElement<UIItemHint>().Init(cell.Entry, cell.Transform);
    }

    /// <summary>The loader switches itself off after each sale, but the player may want to sell more.</summary>
    protected override void AfterFrame()
    {
        if (IsOpened && loader.mode == UIComponentItemLoader.Mode.Off)
            loader.ShowPanel();
    }
}
