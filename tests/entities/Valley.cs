namespace Cloverfold.Tests;

/// <summary>
/// Plays in the real valley. Mark the test with <c>[PlayTest(WithGameContent = true)]</c> and call <see cref="Open"/> first. Entities are
/// named by their type, as in content/entities/types.
/// </summary>
static class Valley
{
    /// <summary>Starts a new game and waits until everything stands and the camera rests. With "main" the player can also change scenes.</summary>
    public static void Open(string scene = "valley")
    {
        SceneStore.Load(scene, additive: false);
        WaitForEntities();
        while (GameCamera.Instance.IsZooming)
            Play.Frames(1);
        // A game without its opening gets no welcome basket, so its gems are given here.
        if (Player.Current.IsNewProfile && !TutorialActionOpeningComic.IsWanted)
            PlayerItems.Current.AddItems(WelcomeBonus.Current.BonusItems, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    /// <summary>Saves, destroys the player and the scene, and starts both again from the disk.</summary>
    public static void Reopen()
    {
        Player.Current.Save(true);
        StartAgain();
    }

    /// <summary>Starts the player and the scene again from what was saved last, now or at a later time.</summary>
    public static void StartAgain(DateTime? time = null)
    {
        var holder = Player.Current.Transform.Parent;
        EngineObject.DestroyNow(Player.Current.SceneObject);
        Preferences.Location = Preferences.Location;
        if (time != null)
            FrameTime.UtcNow = time.Value;
        SceneStore.Load(PlayerSceneManager.Instance != null ? "main" : "valley", additive: false);
        AssetStore.Load<SceneObject>("services").Transform.Find("Player").SceneObject.Clone(holder);
        WaitForEntities();
    }

    /// <summary>Saves and loads the profile again while the scene, the player and all windows stay.</summary>
    public static void Reload()
    {
        Player.Current.Save(true);
        Player.Current.Load();
        WaitForEntities();
    }

    /// <summary>Opens every area without its price, reward or feast. Until then nothing outside Home Yard can be tapped or built on.</summary>
    public static void OpenAllLand() => AreaManager.Instance.Areas.ForEach(static area => area.Set(true, true));

    public static EntityData Type(string type) =>
        EntityDatabase.Get(type) is { } found ? found : throw new ArgumentException($"There is no entity type '{type}'.");

    /// <summary>The entities of a type, the oldest first.</summary>
    public static List<EntityBase> All(string type) => [.. PlayerEntities.Current.GetEntities(Type(type))];

    public static EntityBase Find(string type) => All(type) is [var first, ..] ? first : throw new ArgumentException($"The player has no {type}.");

    public static T Find<T>(string type) where T : EntityBase => (T)Find(type);

    /// <summary>Creates a finished entity on free cells near a point, by default in the Home Yard, and waits until it has started.</summary>
    public static EntityBase Create(string type, Vector3? near = null)
    {
        var entity = Shortcuts.Create(Type(type), near);
        Play.Frames(3);
        return entity;
    }

    public static void Tap(string type) => Tap(Find(type));

    /// <summary>Brings the entity into view and taps it with the pointer. It then waits, so that the next tap is no double tap.</summary>
    public static void Tap(EntityBase entity)
    {
        Play.Tap(Show(entity));
        Play.Wait(0.6f);
    }

    /// <summary>Lifts the entity with a long press, carries it to a place and lets go. The buttons over it then wait for an answer.</summary>
    public static void Carry(EntityBase entity, Vector3 goal)
    {
        Play.Press(Show(entity));
        Play.Wait(1.2f);
        // It floats above the pointer, so the pointer is corrected a few times.
        for (var i = 0; i < 3 && Map.DraggedObject != null; i++)
        {
            Play.MoveTo(World.OnScreen(GameCamera.PointMouse() + goal - entity.Position));
            Play.Wait(0.2f);
        }
        Play.Release();
        Play.Wait(0.6f);
    }

    /// <summary>Taps the bubble over the carried entity that has this icon: ok, flip, storage or cancel.</summary>
    public static void Answer(Icons icon)
    {
        var buttons = Bubbles.GetBubbleNode(Map.DraggedObject.transform).GroupFind(UIConfirmAction.Instance);
        var picture = buttons.SceneObject.GetAllBelow<Image>().Find(image => image.Sprite == icon.GetSprite());
        Play.Tap(SimulatedPlayer.PlaceOf(picture.SceneObject));
        Play.Wait(0.6f);
    }

    /// <summary>Moves the camera to the entity and returns a point of the screen at which a press picks it, and nothing in front of it.</summary>
    public static Vector2 Show(EntityBase entity)
    {
        GameCamera.Instance.ShowInstant(entity.Position);
        Play.Frames(2);
        // A building in front may hide its middle.
        foreach (var aside in (float[])[0, -0.3f, 0.3f])
            for (var height = 0.1f; height < entity.Size.Y + 1; height += 0.1f)
            {
                var point = World.OnScreen(entity.Position + new Vector3(aside * entity.Size.X, height, -aside * entity.Size.Z));
                if (Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(point)) == entity.ViewGameObject)
                    return point;
            }
        return World.OnScreen(entity.Position);
    }

    /// <summary>Waits until a profile has been loaded and all entities stand.</summary>
    /// <param name="begin">Causes the load, if the caller has not done that yet.</param>
    public static void WaitForEntities(Action begin = null)
    {
        var isShown = false;
        Action<PlayerEntities> onLoaded = _ => isShown = true;
        PlayerEntities.OnLoaded += onLoaded;
        begin?.Invoke();
        for (var frame = 0; !isShown; frame++)
        {
            Assert.True(frame < 3000, "The valley did not load.");
            Play.Frames(1);
        }
        PlayerEntities.OnLoaded -= onLoaded;
        Assert.True(Player.Current.Loaded, Player.Current.LastLoadError);
        Play.Wait(0.6f);
    }
}
