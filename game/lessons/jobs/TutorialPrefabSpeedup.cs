using System.ComponentModel;
using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

/// <summary>Guides the player to speed up a target's job or construction, and then to open its tent.</summary>
public class TutorialPrefabSpeedup : TutorialPrefab
{
    public enum StageType
    {
        Select = 0,
        DoSpeedup = 1,
        OpenUp = 2,
    }

    const float ArrowDelay = 0.1f;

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

    [Description("all speed-ups are free while the lesson runs")]
    public bool FreeSpeedup;

    public bool UseSecondarySpeedupButton;

    [Description("of the arrow at the button")]
    public float arrowRotation;

    [Description("where on the button the arrow points")]
    public Vector3 arrowPosition = Vector3.UnitY;

    public EntityData SpeakerObject;

    StageType stage;
    ComponentJobQueueData job;
    Coroutine arrowRoutine;

    StageType DueStage => !job.GotJob() ? StageType.OpenUp
        : UISpeedUpButton.GotTarget(!UseSecondarySpeedupButton, job) ? StageType.DoSpeedup : StageType.Select;

    protected override void OnBegin()
    {
        var queues = this.TargetQueues();
        job = queues.Find(static queue => queue.GotJob()) is { } working ? working : queues.Last();
        if (job == null)
        {
            EngineLog.Error("No targets or targets does not have Job component", this);
            Complete();
            return;
        }
        if (FreeSpeedup)
            GamePricing.TimePriceCalculate += MakeFree;
        job.OnProduceFinish += JobFinished;
        EntityBase.OnComplete += BuildingOpened;
        EntityBase.OnEntityDestroy += EntityDestroyed;
        UISpeedUpButton.OnShow += ButtonChanged;
        UISpeedUpButton.OnHide += ButtonHidden;
        AddPause();
        GoTo(DueStage);
        if (InstantComplete && !IsComplete)
            job.DoCurrentJob();
    }

    protected override void OnEnd()
    {
        if (ReferenceEquals(job, null))
            return;
        GamePricing.TimePriceCalculate -= MakeFree;
        job.OnProduceFinish -= JobFinished;
        EntityBase.OnComplete -= BuildingOpened;
        EntityBase.OnEntityDestroy -= EntityDestroyed;
        UISpeedUpButton.OnShow -= ButtonChanged;
        UISpeedUpButton.OnHide -= ButtonHidden;
        job = null;
        this.StopCoroutine(ref arrowRoutine);
        this.HideGuidance();
    }

    static void MakeFree(ref double price) => price = -1;

    void JobFinished(ComponentJobQueueData queue, EntityJob finished) => GoTo(StageType.OpenUp);

    void BuildingOpened(EntityBase entity)
    {
        if (Targets.Contains(entity))
            Complete();
    }

    void EntityDestroyed(EntityBase entity, bool isClearing)
    {
        if (!isClearing && !IsComplete && ReferenceEquals(entity, job.Entity))
            Complete();
    }

    // The button's window is still redrawing itself, and the next step may close it.
    void ButtonHidden() => this.CallTimeout(ButtonChanged);

    void ButtonChanged()
    {
        if (!IsComplete && job != null && stage != StageType.OpenUp && DueStage != stage)
            GoTo(DueStage);
    }

    void GoTo(StageType next)
    {
        if (IsComplete)
            return;
        stage = next;
        this.StopCoroutine(ref arrowRoutine);
        this.HideGuidance();
        var entity = job.Entity;
        if (stage == StageType.Select)
        {
            GameCamera.Allow(this, UnblockOpenPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, null, [entity]);
            this.ShowLine(TextTap, TextPosition, SpeakerObject);
            PointAt(entity, entity.GetData<ComponentMapObjectData>().TentHeight);
        }
        else if (stage == StageType.DoSpeedup)
            PointAtButton(UISpeedUpButton.Current(!UseSecondarySpeedupButton));
        else if (entity.isComplete || !OpenTents)
            Complete();
        else
        {
            GameCamera.Allow(this, GameCamera.Restrictions.None, null, [entity]);
            this.ShowLine(TextNoJobs, Place.TopLeft, SpeakerObject);
            GUIManager.Instance.CloseAllWindows(false);
            PointAt(entity, 1);
        }
    }

    void PointAt(EntityBase entity, float height)
    {
        FloatingGUI.ArrowShow(Root, entity, Vector3.UnitY * height);
        GameCamera.Instance.Show(entity.ViewObjectWorldPosition);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal);
    }

    void PointAtButton(UISpeedUpButton button)
    {
        GameCamera.Allow(this, UnblockSpeedUpPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, [button.SceneObject]);
        arrowRoutine = this.CallTimeout(() => FloatingGUI.ArrowShow(Root, button.Transform, arrowPosition, arrowRotation), ArrowDelay);
        this.ShowLine(TextSpeedup, Place.TopRight, SpeakerObject);
    }
}
