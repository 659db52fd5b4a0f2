using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

/// <summary>Guides the player to speed up a target's job, construction or repair, and then to open its tent.</summary>
public class TutorialPrefabSpeedup : TutorialPrefab
{
    public enum StageType
    {
        Select = 0,
        DoSpeedup = 1,
        OpenUp = 2,
    }

    const float ArrowDelay = 0.1f;

    /// <summary>A tent is lower than the building that it hides.</summary>
    const float RoofShare = 0.6f;

    /// <summary>The arrow stands on the front of the roof, where its bounce does not reach the countdown.</summary>
    const float BelowRidge = 1;

    /// <summary>At this height over the ground the arrow leaves the tick on a finished tent free.</summary>
    const float AboveTick = 1.8f;

    [Description("asks to open the tent")]
    public StringLocale TextNoJobs;

    public StringLocale TextTap, TextSpeedup;

    [Description("where TextTap is shown")]
    public Place TextPosition = Place.OverHead;

    [Description("the controls are free in that step")]
    public bool UnblockOpenPart, UnblockSpeedUpPart;

    [Description("the lesson goes on until the tent is opened")]
    public bool OpenTents = true;

    [Description("the construction is finished when the lesson begins")]
    public bool InstantComplete;

    [Description("the speed-up is free")]
    public bool FreeSpeedup;

    public bool UseSecondarySpeedupButton;

    [Description("of the arrow at the button")]
    public float arrowRotation;

    [Description("where on the button the arrow points")]
    public Vector3 arrowPosition = Vector3.UnitY;

    public EntityData SpeakerObject;

    StageType stage;
    EntityBase entity;
    ComponentJobQueueData job;
    Coroutine arrowRoutine;
    bool isJobFinished;

    StageType DueStage => isJobFinished || !IsWaiting(entity) ? StageType.OpenUp
        : UISpeedUpButton.GotTarget(!UseSecondarySpeedupButton, entity) ? StageType.DoSpeedup : StageType.Select;

    bool IsUnderTent => !entity.isComplete || entity.GetData<ComponentRepairableData>() is { IsRepairing: true };

    protected override void OnBegin()
    {
        var targets = GetTargets<EntityBase>().ToList();
        entity = targets.Find(IsWaiting) is { } waiting ? waiting : targets.Last();
        (job, isJobFinished) = (StageJobs.QueueOf(entity), false);
        if (entity == null || (job == null && !IsUnderTent))
        {
            EngineLog.Error("No targets or targets does not have Job component", this);
            Complete();
            return;
        }
        if (job != null)
            job.OnProduceFinish += JobFinished;
        if (InstantComplete && entity is EntityBuilder site)
            site.BuildTimerComplete();
        else if (InstantComplete)
            entity.FreeSpeedUp();
        AddPause();
        EnableUpdate();
        GoTo(DueStage);
    }

    // Jobs, tents and repairs report their ends in different ways, some only when the player is free. So it looks in every frame.
    protected override void StageUpdate()
    {
        if (entity.IsDestroyed || (stage == StageType.OpenUp && !IsUnderTent))
            Complete();
        else if (DueStage is var next && next != stage)
        {
            if (next != StageType.OpenUp || stage != StageType.Select || !UnblockOpenPart || !(PlayerHand.IsMoving || GUIManager.IsAnyWindowOpened))
                GoTo(next);
            else if (FloatingGUI.DoesExists(Root))
                // There is nothing left to hurry.
                this.HideGuidance();
        }
    }

    protected override void OnEnd()
    {
        if (ReferenceEquals(entity, null))
            return;
        GamePricing.TimePriceCalculate -= MakeFree;
        if (!ReferenceEquals(job, null))
            job.OnProduceFinish -= JobFinished;
        (entity, job) = (null, null);
        this.StopCoroutine(ref arrowRoutine);
        this.HideGuidance();
    }

    static void MakeFree(ref double price) => price = -1;

    static bool IsWaiting(EntityBase target) => (StageJobs.QueueOf(target) is { } queue && queue.GotJob())
        || target.GetCustomComponent<CCBuildingData>() is { } build && build.EndTime > Clocks.time
        || target.GetData<ComponentRepairableData>() is { IsRepairing: true, IsRepairTimeout: false };

    /// <summary>The next job of the queue is not part of the lesson.</summary>
    void JobFinished(ComponentJobQueueData queue, EntityJob finished) => isJobFinished = true;

    void GoTo(StageType next)
    {
        stage = next;
        // While the controls are free, the player may open other buildings. Their time costs what it always does.
        GamePricing.TimePriceCalculate -= MakeFree;
        if (FreeSpeedup && stage == StageType.DoSpeedup)
            GamePricing.TimePriceCalculate += MakeFree;
        this.StopCoroutine(ref arrowRoutine);
        this.HideGuidance();
        if (stage == StageType.Select)
        {
            GameCamera.Allow(this, UnblockOpenPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, null, [entity]);
            this.ShowLine(TextTap, TextPosition, SpeakerObject);
            PointAtEntity(entity.GetData<ComponentMapObjectData>().TentHeight * RoofShare - BelowRidge);
        }
        else if (stage == StageType.DoSpeedup)
            PointAtButton(UISpeedUpButton.Current(!UseSecondarySpeedupButton));
        else if (!IsUnderTent || !OpenTents)
            Complete();
        else
        {
            GameCamera.Allow(this, UnblockOpenPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, null, [entity]);
            this.ShowLine(TextNoJobs, Place.TopLeft, SpeakerObject);
            GUIManager.Instance.CloseAllWindows(false);
            PointAtEntity(AboveTick);
        }
    }

    void PointAtEntity(float height)
    {
        FloatingGUI.ArrowShow(Root, entity, Vector3.UnitY * height);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal);
        GameCamera.Instance.ShowWhole(entity, CoversMap.FindMargins(hasSign: true));
    }

    void PointAtButton(UISpeedUpButton button)
    {
        GameCamera.Allow(this, UnblockSpeedUpPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, [button.SceneObject]);
        arrowRoutine = this.CallTimeout(() => FloatingGUI.ArrowShow(Root, button.Transform, arrowPosition, arrowRotation), ArrowDelay);
        this.ShowLine(TextSpeedup, Place.TopRight, SpeakerObject);
    }
}
