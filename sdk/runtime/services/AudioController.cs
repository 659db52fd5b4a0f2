namespace Vantor.SDK;

/// <summary>Lets any module play sounds. Nothing happens until a subscriber plays them.</summary>
public static class AudioController
{
    public delegate void AudioRequestDelegate2D(string _audioId, float _volume);
    public delegate void AudioRequestDelegate3D(string _audioId, Vector3 _worldPosition, float _volume);

    /// <summary>The sound of a tap on the interface.</summary>
    public const string SoundUITap = "tap";

    public static event AudioRequestDelegate2D OnAudioRequested2D;
    public static event AudioRequestDelegate3D OnAudioRequested3D;

    public static void Play(string _audioId, float _volume) => OnAudioRequested2D?.Invoke(_audioId, _volume);

    /// <summary>Plays it at a place in the world.</summary>
    public static void Play(string _audioId, Vector3 _worldPosition, float _volume) =>
        OnAudioRequested3D?.Invoke(_audioId, _worldPosition, _volume);
}
