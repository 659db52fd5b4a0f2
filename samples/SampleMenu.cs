/*
 * Makes a button for each scene file in a folder and shows either the menu page or one opened
 * sample. Open hides the page and loads the scene on top; EveryFrame unloads it and brings the
 * page back, but only when no window is open.
 */
namespace Vantor.Samples;

/// <summary>Opens the sample pages, each from a button made for it; Escape leads back.</summary>
[UpdateOrder(-11)]
public sealed class SampleMenu : SceneComponent
{
    [Description("every scene in this folder gets a button")] public string Folder;

    [Description("it is hidden while a sample is open")] public SceneObject Page;

    [Description("the template of the buttons")] public SceneObject Entry;

    Scene open;

    protected override void WhenCreated()
    {
        foreach (var text in AssetStore.WrittenTexts(Folder + "/*"))
        {
            var scene = text.File;
            var entry = Entry.Clone(Entry.Transform.Parent, active: true);
            entry.GetBelow<Text>().text = Path.GetFileNameWithoutExtension(scene).Replace('-', ' ');
            entry.Get<Button>().Clicks.Add(() => Open(scene));
        }
        // Hidden only after the cloning; the clones are made active on their own.
        Entry.SetActive(false);
    }

    protected override void EveryFrame()
    {
        // Escape closes the sample's windows first.
        if (!Pointer.BackDown || !open.IsLoaded || WindowBase.Opened.Count > 0)
            return;
        SceneStore.UnloadAsync(open);
        // Clears the handle, so that the next press of Escape finds nothing loaded until another
        // sample is opened.
        open = default;
        Page.SetActive(true);
    }

    void Open(string scene)
    {
        Page.SetActive(false);
        open = SceneStore.LoadAsync(scene, additive: true).Scene;
    }
}
