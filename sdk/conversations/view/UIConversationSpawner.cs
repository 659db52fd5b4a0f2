/*
 * Shows the speakers of one phrase in the lists of its containers. Init sorts the given array in
 * place, empties the lists through Deinit and then spawns each speaker into the first container
 * with its position. A speaker without a container is logged and left out, and the others still
 * appear.
 */
namespace Vantor.SDK;

/// <summary>Draws the speakers as one list for each position, filled anew for every phrase. Those who speak are drawn on top.</summary>
public class UIConversationSpawner : SceneComponent, IConversationSpawnerView
{
    [Stored] UIConversationHolder nameHolder;
    [Stored] Container[] containers = [];

    public virtual void Init(ConversationSpeaker[] speakers)
    {
        speakers.StableSort(SortSpeakers);
        Deinit();
        foreach (var speaker in speakers)
        {
            // If several speak, each call switches the holder again, so the last in sorted order
            // decides its position.
            if (nameHolder != null && speaker.IsActive)
                nameHolder.Init(speaker);
            Spawn(speaker);
        }
    }

    public virtual void Deinit() => Array.ForEach(containers, static container => container.list.Clear());

    protected virtual void Spawn(ConversationSpeaker speaker)
    {
        if (Array.Find(containers, container => container.position == speaker.Position) is not { } container)
        {
            EngineLog.Error($"There is no place for a speaker at '{speaker.Position}'.", this);
            return;
        }
        var view = container.list.GetItem<UIConversationSpeaker>();
        view.Init(speaker, container.reverted);
        // The last sibling is drawn on top: of 3 children that is index 2. IsActive is set by
        // Init, so this must follow it.
        if (view.IsActive)
            view.Transform.SiblingIndex = view.Transform.Parent.ChildCount - 1;
    }

    /// <summary>Listeners come first.</summary>
    protected virtual int SortSpeakers(ConversationSpeaker x, ConversationSpeaker y) => x.IsActive.CompareTo(y.IsActive);

    public class Container
    {
        [ConversationSpeakerPosition] public string position = "";
        public GUIList list;

        [Description("mirrors the speakers")]
        public bool reverted;
    }
}
