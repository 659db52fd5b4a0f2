namespace Cloverfold.Tests;

public class ServiceStartTests
{
    [PlayTest]
    public void The_services_stand_before_the_first_scene_and_outlive_it()
    {
        Content.Open("services.yaml", "{ Delay: {}, Clocks: {} }", "scenes/first.yaml", "{}", "scenes/second.yaml", "{}");
        GameLoop.Start([typeof(Delay).Assembly], () =>
        {
            Assert.True(Delay.Queue != null && Clocks.time > 0);
            SceneStore.Load("first");
        });
        var called = false;
        Delay.CallIn(() => called = true, 0.1f);
        SceneStore.Load("second");
        Play.Wait(0.2f);
        Assert.Equal(("", true), (Content.Told, called));
    }
}
