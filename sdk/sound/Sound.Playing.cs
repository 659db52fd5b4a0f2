namespace Vantor.SDK;

// How one sound is played: whether it may start, which sub items are heard, and how.
public partial class Sound
{
    /// <summary>The play parameters, which are the same for all sub items.</summary>
    readonly record struct Request(float Volume, Vector3 Position, Transform Parent, float Delay, float StartTime, SoundObject Existing, double DspTime);

    /// <summary>
    /// Plays the sound; all other Play methods call this one. Returns null if nothing started, because the sound was just played, is switched off or
    /// has nothing to play.
    /// </summary>
    /// <param name="volume">Multiplied with its own volume.</param>
    /// <param name="startTime">The position in the recording at which it begins.</param>
    /// <param name="useExistingAudioObj">The object on which a sequence continues.</param>
    /// <param name="dspTime">The start time on the <see cref="SoundClock"/>, or 0 for now.</param>
    public SoundObject Play(float volume, Vector3 worldPosition, Transform parentObj, float delay = 0, float startTime = 0,
        SoundObject useExistingAudioObj = null, double dspTime = 0)
    {
        Initialize();
        var now = SoundClock.Now;
        if (dspTime == 0 && lastPlayedTime > 0 && now - lastPlayedTime < MinTimeBetweenPlayCalls)
            return null;
        // The next item of a sequence does not count as another instance.
        if (MaxInstanceCount > 0 && useExistingAudioObj == null)
            MakeRoom(GetPlayingSoundObjects(this), MaxInstanceCount);
        lastPlayedTime = now;
        var request = new Request(volume, worldPosition, parentObj, delay, startTime, useExistingAudioObj, dspTime);
        SoundObject last = null;
        foreach (var item in ChooseSubItems(useExistingAudioObj))
        {
            var playing = PlaySubItem(item, request);
            if (playing == null)
                continue;
            last = playing;
            playing.Sound = this;
            if (OverrideAudioSourceSettings)
                playing.SetDistances(AudioSourceMinDistance, AudioSourceMaxDistance);
        }
        return last;
    }

    /// <summary>Stops the oldest instance when the limit is reached, so that another can start.</summary>
    static void MakeRoom(List<SoundObject> playing, int limit)
    {
        if (playing.Count < limit)
            return;
        var isExceeded = playing.Count > limit;
        SoundObject oldest = null;
        foreach (var one in playing)
            if ((isExceeded || !one.IsFadingOut) && (oldest == null || one.StartedAt < oldest.StartedAt))
                oldest = one;
        if (oldest != null)
            oldest.Stop(isExceeded ? 0 : ReplaceFade);
    }

    static float Semitones(float shift) => MathF.Pow(2, shift / 12);

    static float Chance(float range) => Dice.Range(-range, range);

    ReadOnlySpan<AudioSubItem> ChooseSubItems(SoundObject existing)
    {
        if (SubItems.Length > 1)
            switch (SubItemPickMode)
            {
                case AudioPickSubItemMode.Disabled:
                    return [];
                case AudioPickSubItemMode.AllSimultaneously:
                    return SubItems;
                case AudioPickSubItemMode.TwoSimultaneously:
                    return new[] { ChooseSubItem(AudioPickSubItemMode.RandomNotSameTwice, existing), ChooseSubItem(AudioPickSubItemMode.RandomNotSameTwice, existing) };
            }
        return SubItems.Length == 0 ? [] : new(ref SubItems[ChooseSubItem(SubItemPickMode, existing).SubItemId]);
    }

    AudioSubItem ChooseSubItem(AudioPickSubItemMode mode, SoundObject existing)
    {
        var count = SubItems.Length;
        var last = existing != null ? existing.LastIndex : lastChosen;
        var chosen = count == 1 ? 0 : mode switch
        {
            AudioPickSubItemMode.Random => ChooseRandom(true, last, false),
            AudioPickSubItemMode.RandomNotSameTwice => ChooseRandom(false, last, false),
            AudioPickSubItemMode.RandomNotSameTwiceOddsEvens => ChooseRandom(false, last, true),
            AudioPickSubItemMode.SequenceWithRandomStart when last < 0 => Dice.Range(0, count),
            AudioPickSubItemMode.Sequence or AudioPickSubItemMode.SequenceWithRandomStart => (last + 1) % count,
            AudioPickSubItemMode.StartLoopSequenceWithFirst when existing != null => (last + 1) % count,
            _ => 0,
        };
        if (existing != null)
            existing.LastIndex = chosen;
        else
            lastChosen = chosen;
        return SubItems[chosen];
    }

    int ChooseRandom(bool allowSameElementTwiceInRow, int last, bool switchOddsEvens)
    {
        // The probability range of the item played last is excluded.
        var lastPart = 0f;
        if (!allowSameElementTwiceInRow && last >= 0)
            lastPart = SubItems[last].SummedProbability - (last > 0 ? SubItems[last - 1].SummedProbability : 0);
        var random = Dice.Range(0, 1 - lastPart);
        for (var i = 0; i < SubItems.Length - 1; i++)
        {
            var part = SubItems[i].SummedProbability;
            if (switchOddsEvens && (i & 1) == (last & 1))
                continue;
            if (!allowSameElementTwiceInRow)
            {
                if (i == last && !(part == 1 && SubItems[i].DisableOtherSubitems))
                    continue;
                if (i > last)
                    part -= lastPart;
            }
            if (part > random)
                return i;
        }
        return SubItems.Length - 1;
    }

    SoundObject PlaySubItem(AudioSubItem item, in Request request)
    {
        if (!item.IsValid)
            return null;
        if (item.SubItemType == AudioSubItem.Type.Item)
            return Play(item.ItemModeAudioID, request.Volume, request.Position, request.Parent, request.Delay, request.StartTime, request.DspTime, request.Existing);
        var category = Settings;
        var volume = item.Volume * Volume * request.Volume;
        var chance = item.RandomVolume + LoopSequenceRandomVolume;
        if (chance != 0)
            volume = Math.Clamp(volume + Chance(chance), 0, 1);
        if (!category.PlayWithZeroVolume && (volume * category.VolumeTotal <= 0 || masterVolume <= 0))
            return null;
        if (category.AudioObjectTemplate == null)
        {
            EngineLog.Error($"Audio Prefab for sound {ObjectName} is not set");
            return null;
        }

        var playing = request.Existing;
        if (playing == null)
        {
            playing = Spawn(category, request.Position, request.Parent, !DestroyOnLoad);
            playing.LastIndex = lastChosen;
        }
        SetClip(playing, item.Clip);
        var source = playing.Primary;
        source.Pitch = Semitones(item.PitchShift + Chance(item.RandomPitch + LoopSequenceRandomPitch));
        source.Pan = item.Pan2D;
        source.SpatialBlend = SpatialBlend;
        source.Time = item.ClipStartTime + (item.RandomStartPosition ? Dice.Range(0, item.Clip.Length) : request.StartTime);
        source.EndTime = item.ClipStopTime;
        // The mode 3 has no name any more, but older data still contains it.
        source.Loop = Loop is LoopMode.LoopSubitem or (LoopMode)3;
        (playing.Sound, playing.SubItem) = (this, item);
        (playing.OwnVolume, playing.CallVolume, playing.FadeOutLength, playing.EqualPower) = (volume, request.Volume, item.FadeOut, category.EqualPowerCrossfade);

        var delay = request.Delay + Dice.Range(0, item.RandomDelay) + item.Delay + Delay;
        if (request.DspTime > 0)
            playing.PlayAt(request.DspTime + delay);
        else
            playing.Play(delay);
        if (item.FadeIn > 0)
            playing.FadeIn(item.FadeIn);
        return playing;
    }

    /// <summary>
    /// Returns the seconds between the end of the playing item and the next one of the sequence, or NaN if none follows.
    /// </summary>
    float GetTimeToNext(SoundObject playing)
    {
        if (Loop is not (LoopMode.LoopSequence or LoopMode.PlaySequenceAndLoopLast or LoopMode.IntroLoopOutroSequence))
            return float.NaN;
        var isEndless = Loop == LoopMode.LoopSequence;
        var count = LoopSequenceCount > 0 ? LoopSequenceCount : isEndless ? int.MaxValue : SubItems.Length;
        if (Loop == LoopMode.IntroLoopOutroSequence)
            count--;
        if (playing.ItemCount < count)
            return Dice.Range(0, LoopSequenceRandomDelay) - LoopSequenceOverlap;
        playing.HasOutro = Loop == LoopMode.IntroLoopOutroSequence && playing.ItemCount == count;
        playing.Primary.Loop = playing.HasOutro || Loop == LoopMode.PlaySequenceAndLoopLast;
        return float.NaN;
    }
}
