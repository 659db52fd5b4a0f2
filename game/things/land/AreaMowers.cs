namespace Vantor.Game;

/// <summary>Puts a mower beside the gardener on each area whose timer runs, also after a load.</summary>
public class AreaMowers : SceneComponent
{
    /// <summary>In cells. It keeps the mower from hiding the gardener.</summary>
    static readonly Vector3 besideGardener = new(1, 0, -1);

    [Stored, Description("a type of the class EntityMower")]
    EntityData mower;

    [Stored, Sound] string startSound = "";

    protected override void WhenCreated()
    {
        Area.OnTimerBegin += OnTimerBegin;
        Player.OnLoadFinished += OnLoadFinished;
    }

    protected override void WhenDestroyed()
    {
        Area.OnTimerBegin -= OnTimerBegin;
        Player.OnLoadFinished -= OnLoadFinished;
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (player.IsLoadedSuccessfully)
            AreaManager.Instance.AreasInProgress.ForEach(area => StartCoroutine(Place(area, false)));
    }

    void OnTimerBegin(Area area)
    {
        if (Player.Active.IsLoadedSuccessfully)
            StartCoroutine(Place(area, true));
    }

    IEnumerator Place(Area area, bool isAnnounced)
    {
        // The gardener comes with the same event.
        yield return null;
        var entities = PlayerEntities.Active;
        if (!Player.Active.IsLoadedSuccessfully || !area.IsTimerRunning || entities.GetEntity<EntityMower>(other => other.Area == area) != null)
            yield break;
        var gardener = entities.GetEntity<EntityAreaCleaner>(cleaner => area.IsInside(cleaner.Position));
        var wanted = gardener != null ? gardener.Position + besideGardener : area.Center;
        var free = area.Nodes.FindAll(node => node.Tags == Node.Tag.Normal && node.GetObject() == null
            && (gardener == null || Vector3.Distance(node.WorldPosition, gardener.Position) > 0.5f));
        if (free.Count == 0)
            yield break;
        free.Sort((one, other) => Vector3.Distance(one.WorldPosition, wanted).CompareTo(Vector3.Distance(other.WorldPosition, wanted)));
        ((EntityMower)EntityBase.Create(mower, free[0].WorldPosition)).Area = area;
        if (!isAnnounced)
            yield break;
        Effects.Play(free[0].WorldPosition, ClickerObjectBase.DefaultPuff);
        Sound.Play(startSound);
    }
}
