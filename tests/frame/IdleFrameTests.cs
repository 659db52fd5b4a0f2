/*
 * Measures what one quiet frame allocates on its own thread while ten thousand started components
 * wait in coroutines.
 */
namespace Cloverfold.Tests;

public class IdleFrameTests
{
    class Idle : SceneComponent
    {
        protected override void WhenStarted() => StartCoroutine(Wait());
        protected override void EveryFrame() { }
        protected override void AfterFrame() { }

        static IEnumerator Wait()
        {
            yield return Yield.Seconds(1000);
        }
    }

    [PlayTest]
    public void A_frame_in_which_nothing_happens_allocates_nothing()
    {
        for (int i = 0; i < 10000; i++)
            new SceneObject("idle", typeof(Idle));
        // These frames start the components and their coroutines, so that cost stays outside the
        // measurement; 0.06 seconds is far from ending the wait.
        for (int i = 0; i < 3; i++)
            GameLoop.Frame(0.02f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        GameLoop.Frame(0.02f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
