namespace Vantor.Game;

/// <summary>Plays the sound of each stage that is finished.</summary>
public class SoundInteriorController : SceneComponent
{
    protected override void WhenEnabled() => InteriorViewController.OnStageComplete += OnStageComplete;

    protected override void WhenDisabled() => InteriorViewController.OnStageComplete -= OnStageComplete;

    void OnStageComplete(IRoom room, RoomStage stage) => Sound.Play(stage.soundOnStageCompleteTag);
}
