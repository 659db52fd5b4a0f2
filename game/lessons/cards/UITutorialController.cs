/*
 * Connects tutorial requests from GUIController to the parts of one card. Parts register under
 * their key in a static index, so a request reaches them without a list held by the window. A
 * request opens the window, resets the parts and then gives each record to the parts that share
 * its key. However the card closes, OnClose calls GUIController.UITutorialNext.
 */
namespace Vantor.Game;

/// <summary>A card that a lesson fills by keys: every <see cref="UITutorialPart"/> shows the record that has its key.</summary>
public class UITutorialController : WindowBase
{
    static readonly Dictionary<string, List<UITutorialPart>> index = [];
    static UITutorialController instance;

    public static void RegPart(UITutorialPart part) => index.GetOrNew(part.key).Add(part);

    public static void UnregPart(UITutorialPart part) => index.GetValueOrDefault(part.key)?.Remove(part);

    public static void Open(object[] records)
    {
        instance.Open();
        // Parts without a new record are reset too, so nothing of the last card stays visible.
        foreach (var parts in index.Values)
            parts.ForEach(static part => part.PreOpen());
        foreach (var record in records)
            if (record is UITutorialData data)
                Fill(data);
    }

    public void OnLoaded(Player player, bool isFirstLoad) => Close(true);

    public override void OnOpen() => Player.OnBeforeLoad += OnLoaded;

    public override void OnClose()
    {
        Player.OnBeforeLoad -= OnLoaded;
        GUIController.UITutorialNext();
    }

    protected override void WhenCreated()
    {
        instance = this;
        GUIController.OnUITutorialRequest += Open;
        GUIController.OnUITutorialCloseRequest += Close;
    }

    protected override void WhenDestroyed()
    {
        GUIController.OnUITutorialRequest -= Open;
        GUIController.OnUITutorialCloseRequest -= Close;
        // A window destroyed while open would otherwise stay subscribed to this static event.
        Player.OnBeforeLoad -= OnLoaded;
        base.WhenDestroyed();
    }

    static void Fill(UITutorialData data)
    {
        if (index.GetValueOrDefault(data.key) is { Count: > 0 } parts)
            parts.ForEach(part => part.Open(data));
        else
            EngineLog.Error($"Wrong UITutorialData key \"{data.key}\"", instance);
    }
}
