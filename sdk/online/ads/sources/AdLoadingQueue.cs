/*
 * Adapters enter through Enqueue, and a single coroutine calls Load on them in order of arrival,
 * ending when the queue is empty.
 */
namespace Vantor.SDK;

/// <summary>Lets one load request leave the game every 1.5 seconds, whatever its format.</summary>
public static class AdLoadingQueue
{
    static readonly Queue<AdBase> LoadingQueue = [];
    static readonly object delay = Yield.Seconds(1.5f);
    static Coroutine ActiveRoutine;

    public static void Enqueue(AdBase _wrapper)
    {
        if (_wrapper != null && !LoadingQueue.Contains(_wrapper))
            LoadingQueue.Enqueue(_wrapper);
        ActiveRoutine ??= Delay.Coroutine(LoadInTurn());
    }

    static IEnumerator LoadInTurn()
    {
        yield return null;
        while (LoadingQueue.Count > 0)
        {
            var source = LoadingQueue.Dequeue();
            Delay.Call(() =>
            {
                // The adapter may have been destroyed while it waited.
                if (source != null)
                    source.Load(5);
            });
            yield return delay;
        }
        // Without this reset the next Enqueue would start no coroutine.
        ActiveRoutine = null;
    }
}
