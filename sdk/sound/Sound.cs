/*
 * Combines the designers' settings of a sound with the little state that playing needs. Play first
 * calls Initialize, which prepares the sub items for the random choice, then compares
 * lastPlayedTime with the clock to refuse a start that comes too soon. SubItemPickMode and
 * lastChosen decide what is heard, and Loop decides whether the sound object goes on to another
 * sub item.
 */
namespace Vantor.SDK;

/// <summary>
/// A sound as designers describe it: what is heard, how loud, how often. Its category is that of the database's folder.
/// <code>Sound.Play("tap"); Sound.Play("hammer", workshop.Position);</code>
/// </summary>
public partial class Sound : DatabaseEntry<SoundDatabase, Sound, SoundDatabase.CategorySettings>
{
    /// <summary>
    /// The value 3 still occurs in stored data and loops like LoopSubitem, so no new mode may take
    /// it.
    /// </summary>
    public enum LoopMode
    {
        DoNotLoop = 0,
        LoopSubitem = 1,

        /// <summary>Each sub item is followed by another.</summary>
        LoopSequence = 2,
        PlaySequenceAndLoopLast = 4,

        /// <summary>The second to last sub item repeats.</summary>
        IntroLoopOutroSequence = 5,
    }

    public enum AudioPickSubItemMode
    {
        /// <summary>
        /// Silences a sound with several sub items; a single one is played all the same.
        /// </summary>
        Disabled = 0,
        Random = 1,
        RandomNotSameTwice = 2,
        Sequence = 3,
        SequenceWithRandomStart = 4,
        AllSimultaneously = 5,
        TwoSimultaneously = 6,
        /// <summary>
        /// A new start takes the first sub item; only a sequence that continues on its sound object
        /// moves on.
        /// </summary>
        StartLoopSequenceWithFirst = 7,
        RandomNotSameTwiceOddsEvens = 8,
    }

    [Description("from 0 to 1")]
    public float Volume = 1;

    [Description("when false, it keeps playing after a change of scene")]
    public bool DestroyOnLoad = true;

    /// <summary>
    /// Not checked for a start with a set clock time, so the next item of a sequence is not
    /// refused.
    /// </summary>
    [Description("seconds after a start in which it does not start again")]
    public float MinTimeBetweenPlayCalls = 0.1f;

    [Description("the most instances that play at once; the oldest is stopped. 0 means no limit")]
    public int MaxInstanceCount;

    [Description("seconds before it begins")]
    public float Delay;

    [Description("0: heard the same everywhere; 1: from its place in the world")]
    public float SpatialBlend;

    public LoopMode Loop;

    /// <summary>
    /// Only LoopSequence is endless at 0; the other two sequence modes then use the number of sub
    /// items.
    /// </summary>
    [Description("a sequence ends after this many sub items; 0 means never")]
    public int LoopSequenceCount;

    [Description("seconds by which the sub items of a sequence overlap; a negative value is a pause")]
    public float LoopSequenceOverlap;

    [Description("a random extra pause of up to this many seconds between the sub items of a sequence")]
    public float LoopSequenceRandomDelay;

    [Description("additional random variation of the volume in a sequence")]
    public float LoopSequenceRandomVolume;

    [Description("additional random variation of the pitch in a sequence, in semitones")]
    public float LoopSequenceRandomPitch;

    [Description("uses this sound's own minimum and maximum distance")]
    public bool OverrideAudioSourceSettings;

    [Description("the distance up to which it has full volume")]
    public float AudioSourceMinDistance = 1;

    [Description("the distance from which it is silent")]
    public float AudioSourceMaxDistance = 500;

    [Description("which of the sub items are heard")]
    public AudioPickSubItemMode SubItemPickMode = AudioPickSubItemMode.RandomNotSameTwice;

    [Description("recordings, or other sounds; a path alone is a recording")]
    public AudioSubItem[] SubItems = [];

    /// <summary>
    /// At -1 nothing was chosen yet, so Sequence begins at index 0 and the random choice excludes
    /// nothing.
    /// </summary>
    int lastChosen = -1;
    double lastPlayedTime = -1;
    bool isInitialized;

    /// <summary>Computes the probabilities for the random choice.</summary>
    public void Initialize()
    {
        if (isInitialized)
            return;
        // Later calls return early, so sub items and probabilities must be complete before the
        // first play.
        isInitialized = true;
        // Comes before the shares are computed, because IsValid compares a named sound with Item's
        // name.
        for (var i = 0; i < SubItems.Length; i++)
            (SubItems[i].Item, SubItems[i].SubItemId) = (this, i);
        var isExclusive = Array.Exists(SubItems, static item => item.IsValid && item.DisableOtherSubitems);
        var sum = 0f;
        foreach (var item in SubItems)
            sum += ShareOf(item);
        // Without this, a sum of 0 would turn the probabilities into NaN.
        if (sum <= 0)
            return;
        var total = 0f;
        // Probabilities 1, 0 and 3 give 0.25, 0.25 and 1. ChooseRandom takes the first sum above
        // its random number, so the item with no share is passed over.
        foreach (var item in SubItems)
            item.SummedProbability = total += ShareOf(item) / sum;

        float ShareOf(AudioSubItem item) => item.IsValid && (!isExclusive || item.DisableOtherSubitems) ? item.Probability : 0;
    }

    /// <summary>Frees the recordings until they are needed again.</summary>
    public void UnloadAudioClip()
    {
        foreach (var item in SubItems)
            if (item.Clip != null)
                item.Clip.Unload();
    }
}
