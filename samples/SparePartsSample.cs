/*
 * Wires language flags, a bell, an item cell and two windows to sample data. WhenStarted
 * subscribes to the flags and marks the current language; each later choice switches the language
 * and marks again. LoadSlowly hands two loads to a window, the clearing of a cache and then a
 * download, and slows the content store for them.
 */
namespace Vantor.Samples;

/// <summary>Drives the small widgets that the valley does not use.</summary>
public sealed class SparePartsSample : SceneComponent
{
    const string FarContent = "far-valley";
    const int SlowBytesPerFrame = 600;

    [Stored] LanguageToggleButton[] flags = [];
    [Stored] ImageToggle bell;
    [Stored] ChangeItemPrefab cell;

    public void ToggleBell() => bell.Active = !bell.Active;

    public void OfferOlderValley() =>
        GUIManager.Instance.GetWindow<UIHotLoad>().Init(new Profile { Saves = [new SaveInfo { Data = { ["level"] = "12" } }] }, null);

    public void LoadSlowly()
    {
        var speed = ContentStore.BytesPerFrame;
        Func<ContentOperation>[] loads = [static () => ContentStore.ClearCache(FarContent), static () => ContentStore.Download(FarContent)];
        // The speed drops only when Open returns true; the callback handed to it writes back the
        // speed read above.
        if (GUIManager.Instance.GetWindow<UIAssetLoader>().Open(() => ContentStore.BytesPerFrame = speed, false, loads))
            ContentStore.BytesPerFrame = SlowBytesPerFrame;
    }

    protected override void WhenStarted()
    {
        foreach (var flag in flags)
            flag.OnPress += Choose;
        MarkLanguage();
        cell.Init(ItemDatabase.Get("coin"), "500");
    }

    void Choose(LanguageCode language)
    {
        Language.SwitchLanguage(language);
        MarkLanguage();
    }

    void MarkLanguage()
    {
        foreach (var flag in flags)
            flag.SetActive(flag.myLanguage == Language.CurrentLanguage);
    }
}
