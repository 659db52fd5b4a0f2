namespace Vantor.SDK;

// The static methods that play, stop and pause sounds and set volumes.
[AtStart(StartPhase.BeforeFirstScene)]
public partial class Sound
{
    /// <summary>The fade-out time of a sound that is replaced by a newer one.</summary>
    const float ReplaceFade = 0.2f;
    const float LeastChangeOfVolume = 0.01f;

    static bool soundMuted;
    static float masterVolume = 1;

    static Sound()
    {
        SoundObject.VolumeRule = static playing =>
            soundMuted ? 0 : masterVolume * (playing.Category is SoundDatabase.CategorySettings category ? category.VolumeTotal : 1);
        SoundObject.NextItem = static playing => ((Sound)playing.Sound).GetTimeToNext(playing);
        SoundObject.PlayNext = static (playing, time) =>
            ((Sound)playing.Sound).Play(playing.CallVolume, playing.Transform.Position, null, useExistingAudioObj: playing, dspTime: time);
        AudioController.OnAudioRequested2D += static (name, volume) => Play(name, volume);
        AudioController.OnAudioRequested3D += static (name, position, volume) => Play(name, position, null, volume);
    }

    public static bool SoundMuted
    {
        get => soundMuted;
        set
        {
            soundMuted = value;
            ApplyVolumes();
        }
    }

    /// <summary>Very small changes are ignored.</summary>
    public static float MasterVolume
    {
        get => masterVolume;
        set
        {
            if (ExGeneric.IsEqual(value, masterVolume, LeastChangeOfVolume))
                return;
            masterVolume = value;
            ApplyVolumes();
        }
    }

    /// <summary>Plays the sound of that name directly in front of the listener. Returns null if nothing started.</summary>
    public static SoundObject Play(string audioId, float volume = 1, float delay = 0, float startTime = 0)
    {
        var sound = GetAudioItem(audioId);
        return sound == null ? null : sound.Play(volume, delay, startTime);
    }

    /// <summary>Plays it at a place in the world. With a parent it moves along.</summary>
    public static SoundObject Play(string audioId, Vector3 worldPosition, Transform parentObj = null, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(audioId, volume, worldPosition, parentObj, delay, startTime);

    /// <summary>Plays it at the parent's position and follows the parent.</summary>
    public static SoundObject Play(string audioId, Transform parentObj, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(audioId, volume, parentObj.Position, parentObj, delay, startTime);

    /// <inheritdoc cref="Play(float, Vector3, Transform, float, float, SoundObject, double)"/>
    public static SoundObject Play(string audioId, float volume, Vector3 worldPosition, Transform parentObj, float delay = 0, float startTime = 0,
        double dspTime = 0, SoundObject useExistingAudioObject = null) =>
        Play(GetAudioItem(audioId), volume, worldPosition, parentObj, delay, startTime, useExistingAudioObject, dspTime);

    /// <summary>Plays an entry; returns null when there is none.</summary>
    public static SoundObject Play(Sound sndItem, float volume, Vector3 worldPosition, Transform parentObj, float delay = 0, float startTime = 0,
        SoundObject useExistingAudioObj = null, double dspTime = 0) =>
        sndItem == null ? null : sndItem.Play(volume, worldPosition, parentObj, delay, startTime, useExistingAudioObj, dspTime);

    /// <summary>Starts it at a time of the <see cref="SoundClock"/>.</summary>
    public static SoundObject PlayScheduled(string audioId, double dspTime, Vector3 worldPosition, Transform parentObj = null, float volume = 1, float startTime = 0) =>
        Play(audioId, volume, worldPosition, parentObj, 0, startTime, dspTime);

    /// <summary>Starts it some seconds after another sound ends.</summary>
    public static SoundObject PlayAfter(string audioId, SoundObject playingAudio, double deltaDspTime = 0, float volume = 1, float startTime = 0)
    {
        var sound = GetAudioItem(audioId);
        return sound == null ? null : sound.PlayAfter(playingAudio, deltaDspTime, volume, startTime);
    }

    /// <summary>Plays a recording that has no entry in the database.</summary>
    public static SoundObject Play(SoundClip clip, float pitchOffset = 0, float minTimeBetweenPlay = 0, int maxInstanceCount = 0) =>
        Play(clip, Vector3.Zero, null, pitchOffset, 0, minTimeBetweenPlay, maxInstanceCount);

    /// <inheritdoc cref="Play(SoundClip, float, float, int)"/>
    public static SoundObject Play(SoundClip clip, Vector3 worldPosition, Transform parentObj, float pitchOffset, float spatialBlend, float minTimeBetweenPlay = 0,
        int maxInstanceCount = 0)
    {
        var database = SoundDatabase.Instance;
        var category = database == null ? null : database.DefaultSettings;
        if (category == null || category.AudioObjectTemplate == null)
        {
            EngineLog.Error("Default Audio Prefab is not set");
            return null;
        }
        if (!TryPlay(clip, maxInstanceCount, minTimeBetweenPlay))
            return null;
        var playing = Spawn(category, worldPosition, parentObj, false);
        SetClip(playing, clip);
        (playing.Primary.Pitch, playing.Primary.SpatialBlend) = (Semitones(pitchOffset), spatialBlend);
        playing.Play();
        return playing;
    }

    /// <summary>
    /// Returns whether a recording may start now. When the instance limit is reached, the oldest instance is stopped.
    /// </summary>
    public static bool TryPlay(SoundClip clip, int maxInstanceCount, float minTimeBetweenPlays)
    {
        if (maxInstanceCount < 1 && minTimeBetweenPlays <= 0)
            return true;
        var playing = GetPlayingSoundObjects(clip);
        foreach (var one in playing)
            if (minTimeBetweenPlays > 0 && SoundClock.Now - one.StartedAt < minTimeBetweenPlays)
                return false;
        if (maxInstanceCount > 0)
            MakeRoom(playing, maxInstanceCount);
        return true;
    }

    /// <summary>Stops all instances of the sound. With a negative fade, each uses its own. Returns false if there is none.</summary>
    public static bool Stop(string audioId, float fadeOutLength = -1)
    {
        var sound = GetAudioItem(audioId);
        return sound != null && sound.Stop(fadeOutLength);
    }

    public static void StopAll(float fadeOutLength = -1) => StopAll(GetPlaying(static _ => true), fadeOutLength);

    public static void StopCategory(string categoryName, float fadeOutLength = -1) => StopAll(GetPlayingSoundObjectsInCategory(categoryName), fadeOutLength);

    public static void PauseAll(float fadeOutLength = 0) => GetPlaying(static _ => true).ForEach(playing => playing.Pause(fadeOutLength));

    public static void UnpauseAll(float fadeInLength = 0) => GetPlaying(static _ => true, true).ForEach(paused => paused.Resume(fadeInLength));

    public static void PauseCategory(string categoryName, float fadeOutLength = 0) =>
        GetPlayingSoundObjectsInCategory(categoryName).ForEach(playing => playing.Pause(fadeOutLength));

    public static void UnpauseCategory(string categoryName, float fadeInLength = 0) =>
        GetPlayingSoundObjectsInCategory(categoryName, true).ForEach(playing => playing.Resume(fadeInLength));

    /// <summary>Returns the playing sound objects, or optionally all of them, including idle ones.</summary>
    public static IReadOnlyList<SoundObject> GetPlayingSoundObjects(bool includePausedAudio = false) =>
        includePausedAudio ? SoundObject.All : GetPlaying(static _ => true);

    public static List<SoundObject> GetPlayingSoundObjects(string audioId, bool includePausedAudio = false) =>
        GetPlayingSoundObjects(GetAudioItem(audioId), includePausedAudio);

    public static List<SoundObject> GetPlayingSoundObjects(Sound sound, bool includePausedAudio = false) =>
        sound == null ? [] : GetPlaying(playing => ReferenceEquals(playing.Sound, sound), includePausedAudio);

    public static List<SoundObject> GetPlayingSoundObjects(SoundClip clip, bool includePausedAudio = false) =>
        GetPlaying(playing => playing.Primary.Clip == clip, includePausedAudio);

    public static List<SoundObject> GetPlayingSoundObjectsInCategory(string categoryName, bool includePausedAudio = false) =>
        GetPlaying(playing => playing.Category is SoundDatabase.CategorySettings category && category.Name == categoryName, includePausedAudio);

    /// <summary>Null when there is none.</summary>
    public static Sound GetAudioItem(string audioId) => SoundDatabase.Get(audioId);

    /// <inheritdoc cref="GetAudioItem(string)"/>
    public static Sound GetAudioItem(int id) => SoundDatabase.Get(id);

    /// <summary>Sets a factor from 0 to 1 that is multiplied with the designers' volume.</summary>
    public static void SetCategoryVolume(string name, float volume)
    {
        if (FindCategory(name) is not { } category)
            return;
        category.Volume = volume;
        ApplyVolumes();
    }

    public static float GetCategoryVolume(string name) => FindCategory(name)?.Volume ?? 0;

    public static SoundListener GetCurrentAudioListener() => SoundListener.Current;

    /// <inheritdoc cref="Play(string, float, float, float)"/>
    public SoundObject Play(float volume = 1, float delay = 0, float startTime = 0)
    {
        var listener = GetCurrentAudioListener();
        return listener == null ? null : Play(volume, listener.Transform.Position + listener.Transform.Forward, null, delay, startTime);
    }

    /// <inheritdoc cref="Play(string, Vector3, Transform, float, float, float)"/>
    public SoundObject Play(Vector3 worldPosition, Transform parentObj = null, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(volume, worldPosition, parentObj, delay, startTime);

    /// <inheritdoc cref="Play(string, Transform, float, float, float)"/>
    public SoundObject Play(Transform parentObj, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(volume, parentObj.Position, parentObj, delay, startTime);

    /// <inheritdoc cref="PlayScheduled(string, double, Vector3, Transform, float, float)"/>
    public SoundObject PlayScheduled(double dspTime, Vector3 worldPosition, Transform parentObj = null, float volume = 1, float startTime = 0) =>
        Play(volume, worldPosition, parentObj, 0, startTime, dspTime: dspTime);

    /// <inheritdoc cref="PlayAfter(string, SoundObject, double, float, float)"/>
    public SoundObject PlayAfter(SoundObject playingAudio, double deltaDspTime = 0, float volume = 1, float startTime = 0)
    {
        var time = SoundClock.Now;
        if (playingAudio.IsPlaying)
            time += playingAudio.Length - playingAudio.PlayTime;
        return PlayScheduled(time + deltaDspTime, playingAudio.Transform.Position, playingAudio.Transform.Parent, volume, startTime);
    }

    /// <inheritdoc cref="Stop(string, float)"/>
    public bool Stop(float fadeOutLength = -1)
    {
        var playing = GetPlayingSoundObjects(this);
        StopAll(playing, fadeOutLength);
        return playing.Count > 0;
    }

    static SoundDatabase.CategorySettings FindCategory(string name)
    {
        var database = SoundDatabase.Instance;
        return database == null ? null : database.GetSettings(name);
    }

    static void ApplyVolumes()
    {
        foreach (var playing in SoundObject.All)
            playing.ApplyVolume();
    }

    static void StopAll(List<SoundObject> playing, float fadeOutLength) => playing.ForEach(one => one.Stop(fadeOutLength));

    static List<SoundObject> GetPlaying(Predicate<SoundObject> isWanted, bool includePausedAudio = false)
    {
        var found = new List<SoundObject>();
        foreach (var playing in SoundObject.All)
            if ((includePausedAudio || playing.IsPlaying) && isWanted(playing))
                found.Add(playing);
        return found;
    }

    static SoundObject Spawn(SoundDatabase.CategorySettings category, Vector3 position, Transform parent, bool isKept)
    {
        var made = SoundObject.Spawn(category.AudioObjectTemplate, position, category.UsePooledSoundObjects, isKept, parent);
        made.Category = category;
        return made;
    }

    static void SetClip(SoundObject playing, SoundClip clip)
    {
        playing.SceneObject.ObjectName = "SoundObject:" + clip.ObjectName;
        playing.Primary.Clip = clip;
    }
}
