/*
 * Resolves a stored id to a live blackboard on each read of Board, so nothing is cached and the
 * result can change as events come and go. Assigning Board does the reverse: it stores the id and
 * then the name of the scene.
 */
namespace Vantor.SDK;

/// <summary>Names a blackboard by an id. Designers write the id alone, or with its scene: `bench`, `pim in hollow`, `GLB`.</summary>
public class BlackboardReferenceBase<T> : IMadeFromText where T : Blackboard
{
    /// <summary>The ids of the global blackboard and of <see cref="Self"/>.</summary>
    public const string GlobalRef = "GLB", SelfRef = "SLF";

    [Description("the id of an event, GLB for the global blackboard, or SLF for Self")]
    public string GUID = "";

    [Stored("Scene"), Description("the scene that holds the target")]
    string scene = "";

    public T Self;

    public string Scene => scene;
    public bool IsDefined => !string.IsNullOrEmpty(GUID);

    public T Board
    {
        get => GetBlackboard(GUID);
        set
        {
            GUID = GetGUID(value);
            // Runs after GUID is set, because it finds the scene through Board.
            UpdateScene();
        }
    }

    public bool IsTarget(T board) => Board == board;

    public bool IsTarget(string guid) => GetBlackboard(guid) == Board;

    public T GetBlackboard(string guid) => guid switch
    {
        null or "" => null,
        GlobalRef => EventsController.Blackboard as T,
        SelfRef => Self,
        _ => Event.FindByGUID(guid) as T,
    };

    /// <summary>
    /// The order matters: a board that is not an Event becomes GLB before Self is compared, so only
    /// an event can become SLF.
    /// </summary>
    public string GetGUID(T board) => board == null ? "" : board is not Event target ? GlobalRef : board == Self ? SelfRef : target.GUID;

    public void UpdateScene() => scene = Board != null ? Board.SceneObject.Scene.Name : "";

    public override string ToString() => !IsDefined ? "none" : $"{(Board != null ? Board.ObjectName : $"[{GUID}]")} from {scene}";

    void IMadeFromText.MakeFromText(string text)
    {
        // `pim in hollow` gives the id pim and the scene hollow; `bench` alone leaves the scene
        // empty.
        var parts = text.Split(" in ", 2);
        (GUID, scene) = (parts[0], parts.Length > 1 ? parts[1] : "");
    }
}
