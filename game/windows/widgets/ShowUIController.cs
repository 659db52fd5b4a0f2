/*
 * Connects a button to ShowInterface, which picks one of three ways: the bank page if BankPage is
 * set, else an entity window for a matching entity, else a plain window. The target window is
 * looked up on the first press and kept for later ones.
 */
namespace Vantor.Game;

/// <summary>Lets a button open a window, the window of an entity, or a page of the bank.</summary>
public class ShowUIController : SceneComponent
{
    public Button button;

    [Description("closes all windows first, even those that only close themselves")]
    public bool closeAllWindows;

    [TypeSerialisedFilter(typeof(WindowBase))]
    [Description("the class of the window to open")] public TypeSerialized Target = new();

    [Description("opens the bank at ItemID instead")]
    public bool BankPage;

    [Id(typeof(ItemDatabase))]
    [Description("the item at whose page the bank opens")] public int ItemID;

    [Id(typeof(EntityDatabase)), Description("an entity window opens for the player's entity of this type")]
    public int entityID;

    WindowBase window;

    public void ShowInterface()
    {
        // A lookup that finds nothing is repeated on the next press.
        if (window == null)
            window = GUIManager.Instance.GetWindow(TypeSerialized.GetType(Target));
        // Closing has to come before opening, or the new window would be closed with the rest.
        if (closeAllWindows)
            GUIManager.Instance.CloseAllWindows(true);
        if (BankPage)
            GUIController.ShowBank(ItemID);
        else if (window is EntityWindowBase entityWindow && FindEntity() is { } entity)
            entityWindow.Open(entity);
        else if (window != null)
            window.Open();
    }

    protected override void WhenCreated()
    {
        // A button for the bank needs a valid Target too, since it is not connected without one.
        if (button == null || TypeSerialized.GetType(Target) == null)
        {
            EngineLog.Warning($"[ShowUIController: {ObjectName}] Не указаны линки");
            return;
        }
        button.Clicks.Clear();
        button.Clicks.Add(ShowInterface);
    }

    /// <summary>
    /// Gives the first entity of the type, or null, in which case an entity window opens without an
    /// entity.
    /// </summary>
    EntityBase FindEntity() => PlayerEntities.Current.GetEntities().Find(entity => entity.EntityData.ID == entityID);
}
