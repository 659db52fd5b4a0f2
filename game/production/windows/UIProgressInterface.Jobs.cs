namespace Vantor.Game;

public partial class UIProgressInterface
{
    const float MassEffectDelay = 0.1f, MassEffectMostRadius = 10;

    [Stored, Description("the effect that is played over all buildings of a mass speed-up")]
    string massSpeedupEffect = "castSuccess";

    [Stored, Description("the most jobs that one mass speed-up covers")]
    int maxAddSpeedup = 7;

    [Stored, Description("other limits for some categories")]
    SpeedupOverride[] speedupOverrides = [];

    [Description("after a speed-up it stays and offers the jobs that still run, instead of going on to the next building")]
    public bool StaysAtWork;

    ComponentJobQueueData[] jobsData;

    /// <summary>The queue whose running job is shown.</summary>
    ComponentJobQueueData firstJob;

    /// <summary>What the player has just paid for, while the window offers to hurry the others too.</summary>
    EntityBase hurried;

    bool autoMainTarget = true;

    public override bool Open(EntityBase entity) => entity != null && Open([entity], true);

    /// <summary>With one entity the flag makes no difference.</summary>
    public bool Open(EntityBase entity, bool autoMainTarget) => Open(entity);

    public bool Open(List<EntityBase> entities, bool autoMainTarget) =>
        entities != null && Open(entities.ConvertAll(entity => entity.GetData<ComponentJobQueueData>()).ToArray(), autoMainTarget);

    /// <param name="autoMainTarget">True follows the job that ends first, false the first queue that has a job.</param>
    public bool Open(ComponentJobQueueData[] jobs, bool autoMainTarget)
    {
        if (jobs is not { Length: > 0 })
            return false;
        this.autoMainTarget = autoMainTarget;
        Follow(jobs);
        if (firstJob == null)
            EngineLog.Write("No job data found");
        if (firstJob == null || !Show(null))
        {
            Close();
            Follow(null);
            return false;
        }
        onSpeedUp = (followed, isMass, isFree, seconds) => SpeedUp(jobs, followed, isMass, isFree, seconds);
        speedUpPrice = isMass => isMass ? MassPrice(jobs) : GamePricing.SpeedUpPrice(firstJob);
        speedUpButton.SceneObject.SetActive(true);
        ShowFollowedJob();
        return true;
    }

    /// <summary>Null while it shows a plain timer.</summary>
    public List<EntityBase> GetTargets() =>
        jobsData != null ? [.. Array.ConvertAll(Array.FindAll(jobsData, queue => queue != null), queue => queue.Entity)]
        : currentEntity != null ? [currentEntity] : null;

    public int GetMaxSpeedupCount(EntityData type) =>
        Array.Find(speedupOverrides, limit => limit.EntitytCategory == type.Category)?.MaxAddSpeedup ?? maxAddSpeedup;

    public int GetMaxSpeedupCount(ComponentJobQueueData[] jobs)
    {
        var most = jobs.Length == 0 ? maxAddSpeedup : 9999;
        foreach (var queue in jobs)
            if (queue != null)
                most = Math.Min(most, GetMaxSpeedupCount(queue.Entity.EntityData));
        return most;
    }

    static bool IsRunning(ComponentJobQueueData queue) => queue != null && !queue.Entity.IsDestroyed && queue.GotJob();

    static string TitleOf(ComponentJobQueueData queue) => (queue.Entity switch
    {
        EntityFarm when queue.GetCurrentJob().AsItem != null => queue.GetCurrentJob().AsItem.ObjectName,
        IEntityBuilder site when site.BuildTarget != null => site.BuildTarget.ObjectName,
        _ => queue.Entity.EntityData.ObjectName,
    }).CapitalLocalize();

    /// <summary>Takes the queues to watch and chooses the one to show; null lets go of all.</summary>
    void Follow(ComponentJobQueueData[] jobs)
    {
        if (!ReferenceEquals(firstJob, null))
        {
            firstJob.OnProduceUpdate -= JobUpdate;
            firstJob.OnProduceBegin -= JobBegin;
            firstJob.OnProduceFinish -= JobFinish;
        }
        if (!ReferenceEquals(jobs, jobsData))
            hurried = null;
        (jobsData, firstJob) = (jobs, null);
        foreach (var queue in jobs ?? [])
            if (IsRunning(queue) && (firstJob == null || (autoMainTarget && queue.Timer < firstJob.Timer)))
                firstJob = queue;
        if (firstJob == null)
            return;
        firstJob.OnProduceUpdate += JobUpdate;
        firstJob.OnProduceBegin += JobBegin;
        firstJob.OnProduceFinish += JobFinish;
    }

    void ShowFollowedJob()
    {
        // Another job has another price, though its button stands where the last one stood.
        PressGuard.MarkNew(mainPanel.SceneObject);
        currentEntity = hurried != null ? hurried : firstJob.Entity;
        jobSwitcher.Mode = hurried == null ? 0 : 1;
        upgradePanel.Init(currentEntity, this, true);
        var type = firstJob.Entity.EntityData;
        var job = firstJob.GetCurrentJob();
        product.SceneObject.SetActive(job.AsItem != null);
        product.Init(job.AsItem, job.Count);
        titleText.Enabled = true;
        titleText.text = hurried != null ? hurried.EntityData.ObjectName.CapitalLocalize() : TitleOf(firstJob);
        massSpeedupIcon.Sprite = type.IconGUI != null ? type.IconGUI : type.Icon;
        var (running, covered) = (Array.FindAll(jobsData, IsRunning).Length, Covered(jobsData));
        massSpeedupPanel.SceneObject.SetActive(running >= 2 || IsVideoReady || hurried != null);
        massSpeedupCount.text = covered.Count.ToString();
        massSpeedupTitle.text = Language.Get(running == 1 ? "production_hurry" : covered.Count == running ? "production_hurry_all" : "production_hurry_some",
            covered.Count.ToString());
        labelOffText.Transform.Parent.SceneObject.SetActive(!IsVideoReady);
        labelOffText.text = Language.Get("percent_off", ((int)(100 * GamePricing.MassSpeedUpDiscount(covered))).ToString());
        max = job.Length;
        RefreshTimer();
    }

    void JobUpdate(ComponentJobQueueData queue, EntityJob job) => SetProgress(job.Timer, false);

    void JobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => RefreshFirstJob();

    void JobFinish(ComponentJobQueueData queue, EntityJob job)
    {
        RefreshFirstJob();
        if (firstJob != null && hurried == null)
            GameCamera.Instance.ShowWhole(firstJob.Entity);
    }

    void OnEntityDestroyed(EntityBase entity, bool isClearing)
    {
        if (IsOpened && isClearing)
            Close(true);
        else if (firstJob != null && firstJob.Entity == entity)
            RefreshFirstJob();
        else if (IsOpened && firstJob == null && currentEntity == entity)
            Close();
    }

    /// <summary>Shows the next running job, or closes the window when there is none.</summary>
    void RefreshFirstJob()
    {
        Follow(jobsData);
        if (firstJob != null)
        {
            ShowFollowedJob();
            return;
        }
        SetProgress(0, true);
        Close();
    }

    /// <summary>The queues that one mass speed-up pays for and finishes.</summary>
    List<ComponentJobQueueData> Covered(ComponentJobQueueData[] jobs)
    {
        var running = Array.FindAll(jobs, IsRunning);
        return [.. running.AsSpan(0, Math.Clamp(GetMaxSpeedupCount(running), 0, running.Length))];
    }

    /// <summary>Returns 0 for a video, and -1 when there is nothing to pay for.</summary>
    double MassPrice(ComponentJobQueueData[] jobs)
    {
        if (IsVideoReady)
            return 0;
        var covered = Covered(jobs);
        var price = PriceOf(covered.Count == 1 ? [firstJob] : covered);
        return price > 0 ? price : -1;
    }

    /// <summary>Several jobs have a discount.</summary>
    static double PriceOf(List<ComponentJobQueueData> covered) =>
        covered.Count == 1 ? GamePricing.SpeedUpPrice(covered[0]) : GamePricing.SpeedUpPrice(covered);

    /// <summary>Ends the followed job or all covered ones.</summary>
    void SpeedUp(ComponentJobQueueData[] jobs, ComponentJobQueueData followed, bool isMass, bool isFree, int seconds)
    {
        var covered = Covered(jobs);
        if (!isMass || covered.Count == 1)
            covered = IsRunning(followed) ? [followed] : [];
        if (covered.Count == 0)
            return;
        var first = (covered.Contains(followed) ? followed : covered[0]).Entity;
        var price = isFree ? 0 : PriceOf(covered);
        var ended = covered.ConvertAll(static queue => queue.GetCurrentJob());
        if (isFree)
            Finish();
        else
            Payment.PayToHurry(price, () => covered.TrueForAll(queue => ended.Contains(queue.GetCurrentJob())), Finish, first.ViewGameObject,
                first.EntityData.Settings.PaymentTag);

        void Finish()
        {
            var next = !StaysAtWork && covered is [var only] && only.GetCurrentJob() is { } job ? first.GetNextByCategory(true, job.ID) : null;
            if (covered.Count > 1)
                PlayMassEffect(covered.ConvertAll(queue => queue.Entity.Position));
            foreach (var queue in covered)
                if (seconds < 1)
                    queue.DoCurrentJob();
                else
                    queue.SpeedUpSeconds(seconds);
            if (next != null && next.GetData<ComponentMapObjectData>() is { } place)
                place.OnObjectSelect();
            if (!StaysAtWork || price <= 0 || !Array.Exists(jobs, IsRunning) || !Open(jobs, autoMainTarget))
                return;
            hurried = first;
            ShowFollowedJob();
        }
    }

    void PlayMassEffect(List<Vector3> places)
    {
        var (center, radius) = (Vector3.Zero, 1f);
        foreach (var place in places)
            center += place / places.Count;
        foreach (var place in places)
            radius = Math.Clamp(Vector3.Distance(place, center), radius, MassEffectMostRadius);
        Delay.CallIn(Play, MassEffectDelay);

        void Play()
        {
            if (EffectsImplementation.Spawn(center, massSpeedupEffect) is var effect && effect != null)
                effect.Transform.LocalScale = new(radius);
        }
    }

    public class SpeedupOverride
    {
        [Category] public int EntitytCategory;
        [Description("replaces maxAddSpeedup for this category")] public int MaxAddSpeedup;
    }
}
