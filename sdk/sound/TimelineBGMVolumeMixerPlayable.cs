namespace Vantor.SDK;

public class TimelineBGMVolumeMixerPlayable : TrackBehaviour
{
    public override void ProcessFrame(in TrackFrame info)
    {
        float weights = 0, volume = 0;
        foreach (var input in info.Inputs)
        {
            weights += input.Weight;
            volume += input.Weight * ((TimelineBGMVolumePlayable)input.Behaviour).Volume;
        }
        SetVolume(1 + (volume - 1) * Math.Clamp(weights, 0, 1));
    }

    public override void OnGraphStop(TimelineGraph graph) => SetVolume(1);

    public static void SetVolume(float volume)
    {
        foreach (var playing in SoundManager.GetCurrentMusic())
            if (playing.SubItem is Sound.AudioSubItem item)
            {
                playing.OwnVolume = item.Item.Volume * volume;
                playing.ApplyVolume();
            }
    }
}
