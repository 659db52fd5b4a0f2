namespace Vantor.SDK;

/// <summary>Lets a graph start a tutorial and wait for its end. If the graph stops first, the tutorial runs on.</summary>
public class PlayTutorial : GraphAction<Tutorial>
{
    Tutorial playing;

    public override string info => $"Start {agent}";

    protected override void OnExecute()
    {
        playing = Tutorial.InScene(agent);
        if (playing == null)
        {
            End(false);
            return;
        }
        playing.OnStopEvent += TutorialStopped;
        playing.Begin();
    }

    protected override void OnStop()
    {
        if (playing != null)
            playing.OnStopEvent -= TutorialStopped;
    }

    void TutorialStopped(ITutorialStageController tutorial) => End(true);
}
