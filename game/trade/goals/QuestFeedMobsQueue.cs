namespace Vantor.Game;

/// <summary>The objective to serve some characters one after the other. Each appears at the same place and goes when an order is served.</summary>
public class QuestFeedMobsQueue : QuestLogicCounted
{
    const int IconGeneratorID = 2;

    [Description("the characters to serve, one after another")] public EntityData[] MobQueue = [];

    [Description("where each character appears")]
    public Vector3 Position;

    [Description("only its own characters count, and one that is refused asks again")]
    public bool OnlyOwnOrders;

    public TaskData taskGenerator => TaskDatabase.Get(IconGeneratorID);

    protected override int Goal => MobQueue.Length;

    EntityBase Current => Progress < Goal ? PlayerEntities.Current.GetEntity(MobQueue[Progress]) : null;

    public override void Show()
    {
        if (Current != null)
            GameCamera.Instance.ShowObject(OwnerActions, Current);
    }

    protected override void Listen() => EntityNPC.OnGlobalQuestComplete += Refresh;

    protected override void StopListening() => EntityNPC.OnGlobalQuestComplete -= Refresh;

    protected override void OnStart()
    {
        CreateCurrent();
        base.OnStart();
    }

    protected override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestCompleteTasks", "TaskData2"), taskGenerator.Icon, Progress, Goal);

    void Refresh(EntityNPC entityNPC, QuestInfo _questInfo, bool _isComplete)
    {
        if (OnlyOwnOrders && entityNPC != Current)
            return;
        if (!_isComplete)
        {
            if (OnlyOwnOrders)
                Delay.Call(() => AskAgain(entityNPC));
            return;
        }
        if (Current != null)
        {
            Effects.Play(Current.Position, "Puff");
            Current.Destroy(false, true);
        }
        Advance();
        CreateCurrent();
    }

    static void AskAgain(EntityNPC npc)
    {
        if (!npc.IsDestroyed)
            npc.GiveQuest(null);
    }

    /// <summary>After a load the character is there already.</summary>
    void CreateCurrent()
    {
        if (Progress >= Goal || Current != null || EntityBase.Create(MobQueue[Progress], Position) is not EntityNPC npc)
            return;
        npc.ViewObjectCreate();
        npc.GiveQuest(null);
    }
}
