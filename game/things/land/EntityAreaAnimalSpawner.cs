namespace Vantor.Game;

/// <summary>Puts animals on the areas that can be opened next whenever a profile has loaded or the first area can be opened, and moves them on when work starts there.</summary>
public class EntityAreaAnimalSpawner : SceneComponent
{
    [Description("a type of the class EntityAreaAnimal")]
    public EntityData AreaAnimal;

    public int Count = 3;

    static List<EntityAreaAnimal> Animals =>
        Player.Current == null || PlayerEntities.Current == null ? [] : PlayerEntities.Current.GetEntities<EntityAreaAnimal>();

    public static List<Area> GetLockedAreas() => AreaManager.Instance.AllAreas.FindAll(static area => area.UnlockFinishTime < 1 && area.EnabledForOpen);

    public static void DestroyAnimals() => Animals.ForEach(static animal => animal.Destroy());

    /// <summary>An area gets a second animal only when all others have one.</summary>
    public void StartAnimals()
    {
        var areas = new List<Area>();
        for (var i = 0; i < Count; i++)
        {
            if (areas.Count == 0)
                areas = GetLockedAreas();
            if (areas.Count == 0)
                return;
            var area = areas.GetRandom();
            areas.Remove(area);
            ((EntityAreaAnimal)EntityBase.Create(AreaAnimal, area.Transform.Position)).Area = area;
        }
    }

    public void StartAnimals(Player player, bool isFirstLoad)
    {
        if (Player.Active.IsCurrent)
            StartAnimals();
    }

    /// <summary>Sends the animals of an area to another one, to a neighbour if possible.</summary>
    public void MoveAnimals(Area area)
    {
        var candidates = GetLockedAreas();
        if (candidates.Count == 0)
        {
            DestroyAnimals();
            return;
        }
        var neighbour = area.Neighbours.Find(candidates.Contains);
        var home = neighbour != null ? neighbour : candidates.GetRandom();
        foreach (var animal in Animals)
            if (animal.Area == area)
                animal.ChangeArea(home);
    }

    protected override void WhenCreated()
    {
        Player.OnAfterLoaded += StartAnimals;
        Player.OnLevelUp += OnLevelUp;
        Area.OnTimerBegin += MoveAnimals;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= StartAnimals;
        Player.OnLevelUp -= OnLevelUp;
        Area.OnTimerBegin -= MoveAnimals;
        DestroyAnimals();
    }

    /// <summary>A new player can open no area yet, so the animals come with the level that changes it.</summary>
    void OnLevelUp(Player player)
    {
        if (Animals.Count == 0)
            StartAnimals(player, false);
    }
}
