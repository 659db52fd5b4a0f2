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
        var heard = new List<string>();
        AudioController.OnAudioRequested2D += (sound, volume) => heard.Add($"{sound} {volume}");
        Play.Tap("Hen");
        Play.Wait(1);
        hen.Get<SkeletonSubAnimator>().PlayAnimByName("peck");
        Play.Wait(1);
        Assert.Equal(["cluck 0.8"], heard);
    }
}
