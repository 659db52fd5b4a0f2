/*
 * Runs a list of content loads in a coroutine and publishes progress, completion and whether the
 * load counts as quick. The Open overloads turn their input into functions that yield operations,
 * open the window and call Init, which starts the parallel or the sequential routine. While
 * waiting, both routines pass their progress through ShowProgress, which also updates the
 * quick-load estimate, and both end in Finish. A failed load is logged but does not stop the rest
 * or the callback.
 */
namespace Vantor.SDK;

/// <summary>Loads content, shows the progress, and then closes and calls back. A layout should show nothing while the load is quick.</summary>
public class UIAssetLoader : WindowBase, IViewModel
{
    [Stored, Description("the longest load that counts as quick, in seconds")]
    float quickLoadDuration = 0.5f;

    [Stored, Description("after so many seconds the length of the load is estimated")]
    float quickLoadApproximationTime = 0.1f;

    (float Accumulated, double StartTime, float LastProgress, bool IsEstimating) quickLoadData;

    public BDNumber Progress { get; } = new() { Value = 0.5f };
    public BDBool IsDone { get; } = new();
    public BDBool IsQuickLoad { get; } = new() { Value = true };

    /// <summary>
    /// The references start loading only when a routine calls the function made for them, so a
    /// sequence does not start them all at once.
    /// </summary>
    public bool Open(Action onComplete, bool inParallel, IReadOnlyList<ContentReference> references) =>
        Open(onComplete, inParallel, ToLoads(references, static reference => reference.Load<EngineObject>()));

    /// <summary>
    /// These operations exist already, so inParallel only decides how they are waited for and how
    /// progress is counted.
    /// </summary>
    public bool Open(Action onComplete, bool inParallel, IReadOnlyList<ContentOperation> operations) =>
        Open(onComplete, inParallel, ToLoads(operations, static operation => operation));

    /// <summary>Returns false and starts nothing when there is nothing to load or the window does not open.</summary>
    public bool Open(Action onComplete, bool inParallel, IReadOnlyList<Func<ContentOperation>> loads)
    {
        // On false the callback is not called, so the caller has to go on by itself.
        if (loads is not { Count: > 0 } || !Open())
            return false;
        Init(onComplete, inParallel, loads);
        return true;
    }

    public void Init(Action onComplete, bool inParallel, IReadOnlyList<Func<ContentOperation>> loads)
    {
        IsDone.Value = false;
        Progress.Value = 0;
        IsQuickLoad.Value = true;
        // A load still under way loses its routine, and with it its callback.
        StopAllCoroutines();
        StartCoroutine(inParallel ? RoutineParallel(onComplete, loads) : RoutineSequence(onComplete, loads));
    }

    public void BeginQuickLoad()
    {
        IsQuickLoad.Value = true;
        quickLoadData = (0, FrameTime.ExactNow, 0, true);
    }

    public void UpdateQuickLoad(float progress)
    {
        if (!IsQuickLoad.Value)
            return;
        // Once the load has counted as slow, this method leaves it so until BeginQuickLoad.
        var elapsed = FrameTime.ExactNow - quickLoadData.StartTime;
        if (quickLoadData.IsEstimating)
        {
            // The steps add up to the progress so far, since LastProgress starts at 0.
            quickLoadData.Accumulated += progress - quickLoadData.LastProgress;
            if (elapsed > quickLoadApproximationTime)
            {
                quickLoadData.IsEstimating = false;
                // Time divided by progress estimates the whole load. After 0.12 s, a progress of
                // 0.1 gives 1.2 s, which is over the default 0.5 and so not quick; 0.4 gives 0.3 s
                // and stays quick. No progress at all gives infinity, not an exception, and counts
                // as slow.
                if (elapsed / quickLoadData.Accumulated > quickLoadDuration)
                    IsQuickLoad.Value = false;
            }
        }
        // This catches a load whose estimate was too hopeful.
        if (elapsed >= quickLoadDuration)
            IsQuickLoad.Value = false;
        quickLoadData.LastProgress = progress;
    }

    public IEnumerator RoutineParallel(Action onComplete, IReadOnlyList<Func<ContentOperation>> loads)
    {
        BeginQuickLoad();
        var operations = new List<ContentOperation>(loads.Count);
        foreach (var load in loads)
            operations.Add(load());
        // Waits one step even if everything is loaded already.
        yield return null;
        while (operations.Exists(static operation => !operation.IsDone))
        {
            var sum = 0f;
            // A finished operation counts as 1 whatever its Progress says, failed ones included:
            // one finished, one at 0.5 and one at 0 give 0.5.
            foreach (var operation in operations)
                sum += operation.IsDone ? 1 : operation.Progress;
            ShowProgress(sum / operations.Count);
            yield return null;
        }
        operations.ForEach(LogFailure);
        Finish(onComplete);
    }

    public IEnumerator RoutineSequence(Action onComplete, IReadOnlyList<Func<ContentOperation>> loads)
    {
        BeginQuickLoad();
        for (var i = 0; i < loads.Count; i++)
        {
            // The next load starts only after the one before is done. If each is done at once, the
            // routine reaches Finish without waiting.
            var operation = loads[i]();
            while (!operation.IsDone)
            {
                yield return null;
                // Finished loads count as whole shares: the second of four at half its way gives
                // (0.5 + 1) / 4 = 0.375.
                ShowProgress((operation.Progress + i) / loads.Count);
            }
            LogFailure(operation);
        }
        Finish(onComplete);
    }

    protected override bool TryClose() => IsDone.Value;

    static List<Func<ContentOperation>> ToLoads<T>(IReadOnlyList<T> sources, Func<T, ContentOperation> start)
    {
        var loads = new List<Func<ContentOperation>>();
        // A null list gives no loads, which makes Open return false.
        foreach (var source in sources ?? [])
            loads.Add(() => start(source));
        return loads;
    }

    static void LogFailure(ContentOperation operation)
    {
        if (operation.Status == ContentStatus.Failed)
            EngineLog.Error($"Content could not be loaded: {operation.Error?.Message}");
    }

    void ShowProgress(float progress)
    {
        Progress.Value = progress;
        UpdateQuickLoad(progress);
    }

    void Finish(Action onComplete)
    {
        Progress.Value = 1;
        // IsDone comes before Close because TryClose answers with it. The callback comes last, so
        // it finds the loader finished and its Close already requested.
        IsDone.Value = true;
        Close();
        onComplete?.Invoke();
    }
}
