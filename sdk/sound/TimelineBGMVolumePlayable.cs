namespace Vantor.SDK;

public class TimelineBGMVolumePlayable : TrackBehaviour
{
    public float Volume;
}
