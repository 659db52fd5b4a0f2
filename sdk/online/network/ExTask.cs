namespace Vantor.SDK;

/// <summary>Connects tasks with the frames of the game.</summary>
public static class ExTask
{
    /// <summary>What a coroutine yields to wait for a task. It does not wait for null, and does not report the task's exception.</summary>
    public static WaitForTask ToYield(this Task task) => new(task);

    public static IEnumerator ToCoroutine(this Task task)
    {
        yield return task.ToYield();
    }

    /// <summary>Waits for real time as the frames count it. Unlike <see cref="Task.Delay(int)"/>, it keeps step with frames that a test runs.</summary>
    public static async Task Wait(int milliseconds)
    {
        for (var left = milliseconds / 1000f; left > 0; left -= FrameTime.RealDelta)
            await Task.Yield();
    }

    public class WaitForTask(Task task) : CustomWait
    {
        public override bool keepWaiting => task is { IsCompleted: false };
    }
}
