namespace Cloverfold.Tests;

public class SkeletonTests
{
    [PlayTest(WithGameContent = true)]
    public void The_tapped_hen_clucks_once_and_events_without_audio_are_silent()
    {
        SceneStore.Load("advertisement");
        var hen = Play.WaitFor("Hen");
        hen.SetActive(false);
        hen.SetActive(true);
        Play.Wait(1);
        Play.Tap("Hen");
        Play.Wait(0.2f);
        Assert.Single(SoundOutput.Playing, IsHen);
        Play.Wait(2);
        hen.Get<SkeletonSubAnimator>().PlayAnimByName("peck");
        for (var i = 0; i < 10; i++)
        {
            Play.Wait(0.1f);
            Assert.DoesNotContain(SoundOutput.Playing, IsHen);
        }

        static bool IsHen(SoundSource source) => source.Clip.ObjectName.StartsWith("hen");
    }
}
