namespace Vantor.Game;

/// <summary>Puts a tent over a building while it is built or repaired, and hides the building below it. It stands on the root of the view.</summary>
public class TentSpawner : SceneComponent, IClickable
{
    const float SquashTime = 0.3f;

    [Stored, Description("the templates, smallest first")]
    List<TentPrefabController> tentPrefabs = [];

    [Stored, Description("holds the tent; left out, one is made when needed")]
    Transform tentContainer;

    /// <summary>The size of the building. Set it before the tent is made.</summary>
    [NonSerialized] public Vector3 size;

    TentPrefabController current;
    List<SceneObject> covered;

    /// <summary>Passes on the events of the tent's animation.</summary>
    public event Action<string> onAnimatorEvent;

    public bool IsWork => current != null;
    public AnimatorEventReciever eventReciever => current == null ? null : current.eventReciever;

    /// <summary>Replaces any tent with a new one.</summary>
    public void MakeTent()
    {
        Clean();
        if (TentPrefabController.Choose(tentPrefabs, size) is not { } template)
            return;
        if (tentContainer == null)
        {
            tentContainer = new SceneObject("Tent").Transform;
            tentContainer.SetParent(Transform, keepWorld: false);
        }
        current = template.Spawn(tentContainer, size);
        if (eventReciever != null)
            eventReciever.onEvent += OnAnimatorEvent;
        Cover();
    }

    /// <summary>Makes a tent unless one stands, and shows whether its work is done.</summary>
    public void ShowTent(bool isComplete)
    {
        if (!IsWork)
            MakeTent();
        if (isComplete)
            CompleteTent();
    }

    public void CompleteTent()
    {
        if (IsWork)
            current.IsComplete(true);
    }

    /// <summary>Plays the opening and removes the tent afterwards.</summary>
    public void FinishTent()
    {
        if (!IsWork)
            return;
        current.IsFinished();
        Delay.CallIn(Clean, TentPrefabController.OpeningTime, this);
    }

    /// <summary>Removes the tent at once.</summary>
    public void Clean()
    {
        if (!IsWork)
            return;
        Delay.CancelCallIn(this);
        if (eventReciever != null)
            eventReciever.onEvent -= OnAnimatorEvent;
        current = null;
        TentPrefabController.RemoveAll(tentContainer);
        Uncover();
    }

    // The map object squashes the picture of the building, which is hidden now.
    void IClickable.OnTap()
    {
        if (covered != null)
            TweenScaleMulti.Begin(tentContainer.SceneObject, SquashTime, Vector3.One, Vector3.One, new(1.06f, 0.88f, 1.06f), new(0.97f, 1.06f, 0.97f), Vector3.One);
    }

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(current, null))
            Delay.CancelCallIn(this);
    }

    void OnAnimatorEvent(string name)
    {
        if (name == TentPrefabController.OpenEvent)
        {
            Uncover();
            if (SceneObject.Get<MapObject>() is { } mapObject)
                mapObject.PlayAppearance();
        }
        onAnimatorEvent?.Invoke(name);
    }

    void Cover()
    {
        covered = [];
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i) is var part && part.SceneObject.ActiveSelf && !tentContainer.IsChildOf(part) && part.SceneObject.Get<BubbleNode>() == null)
                covered.Add(part.SceneObject);
        foreach (var part in covered)
            part.SetActive(false);
    }

    void Uncover()
    {
        foreach (var part in covered ?? [])
            if (part != null)
                part.SetActive(true);
        covered = null;
    }
}
