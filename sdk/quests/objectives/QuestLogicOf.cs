namespace Vantor.SDK;

/// <summary>An objective with variants for different levels, one of which is chosen for each run. Its hints never complete it.</summary>
public abstract class QuestLogic<TObj> : QuestLogic where TObj : Objective, new()
{
    [Description("the variants, by rising level")]
    public List<TObj> Objectives = [];

    /// <summary>The chosen variant; null while none fits the player's level.</summary>
    public TObj Obj { get; set; }

    /// <summary>The first variant, which is made if there is none.</summary>
    public TObj FirstObjectvie
    {
        get
        {
            if (Objectives.Count == 0)
                Objectives.Add(new TObj());
            return Objectives[0];
        }
        set => Objectives.Set(0, value);
    }

    /// <summary>The last variant that the level has reached, or null.</summary>
    public TObj GenerateQuest(int level)
    {
        if (Objectives.CountSafe() > 0)
            return Objectives.FindLast(variant => variant.Level <= level);
        EngineLog.Error("Quests Branch/Linear does not have any objectives!", this);
        return null;
    }

    public void GenerateQuest() => Obj = GenerateQuest(OwnerActions is { LevelFixed: > 0 } act ? act.LevelFixed : Player.Current.level);

    public override void InitObjectives(bool _forced)
    {
        if (Obj != null && !_forced)
            return;
        GenerateQuest();
        Obj?.OnGenerate();
        OnGenerate();
    }

    public override void CopyObjectiveTo(QuestLogic dest)
    {
        if (dest is QuestLogic<TObj> copy)
            copy.Obj = Obj;
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        InitObjectives(false);
        if (Obj?.Serialize() is { } variant)
            data["obj"] = variant;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        GenerateQuest();
        base.Deserialize(_data);
        var saved = _data?.GetValueOrDefault("obj") as JsonObject;
        if (saved != null)
            Obj ??= new TObj();
        Obj?.Deserialize(saved);
    }

    /// <summary>A variant was chosen, or none fits. A derived objective rolls its own values here.</summary>
    protected virtual void OnGenerate() { }

    protected override void OnBegin()
    {
        InitObjectives(false);
        AddPause();
        if (Obj != null)
            Start();
        else
            Player.OnLevelUp += LevelRaised;
    }

    protected override void OnEnd()
    {
        Player.OnLevelUp -= LevelRaised;
        base.OnEnd();
    }

    void LevelRaised(Player player)
    {
        Player.OnLevelUp -= LevelRaised;
        Obj = null;
        OnBegin();
    }
}
