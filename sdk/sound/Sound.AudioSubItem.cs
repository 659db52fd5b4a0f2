/*
 * Holds the data of one variant; the choosing and playing are done by Sound. Initialize links each
 * variant to its sound, numbers it and sums up the probabilities, and Sound then either plays Clip
 * with the settings here or passes the call on to the sound named by ItemModeAudioID. For a named
 * sound IsValid reads Item, so that link must be set before it is asked.
 */
namespace Vantor.SDK;

public partial class Sound
{
    /// <summary>One variant of a sound: a recording, or another sound.</summary>
    public class AudioSubItem : IMadeFromText
    {
        public enum Type
        {
            Clip = 0,
            Item = 1,
        }

        public Type SubItemType;

        /// <summary>
        /// Only the ratio counts, as Initialize divides by the sum: 1, 1 and 2 give 25, 25 and 50
        /// percent.
        /// </summary>
        [Description("how likely it is, compared with the others")]
        public float Probability = 1;

        [Sound, Description("the other sound, which has its own volume, pitch and delay")]
        public string ItemModeAudioID = "";

        public SoundClip Clip;

        [Description("if any sub item has this flag, only those that have it are chosen at random")]
        public bool DisableOtherSubitems;

        public float Volume = 1;

        /// <summary>
        /// Added after the volumes are multiplied, then clamped: 0.9 with 0.2 gives 0.7 to 1.
        /// </summary>
        [Description("by how much the volume may be higher or lower")]
        public float RandomVolume;

        /// <summary>
        /// Becomes the factor 2^(shift / 12): 12 doubles the pitch, -12 halves it.
        /// </summary>
        [Description("in semitones")]
        public float PitchShift;

        [Description("by how many semitones the pitch may be higher or lower")]
        public float RandomPitch;

        [Description("in seconds")] public float Delay;

        [Description("up to so many seconds more")]
        public float RandomDelay;

        [Description("from -1 (left) to 1 (right)")]
        public float Pan2D;

        [Description("seconds of the recording that are left out at its beginning")]
        public float ClipStartTime;

        [Description("where it ends, in seconds; 0: at the recording's end")]
        public float ClipStopTime;

        [Description("in seconds")] public float FadeIn;

        [Description("how long it fades when it is stopped")]
        public float FadeOut;

        public bool RandomStartPosition;

        public Sound Item { get; internal set; }
        public int SubItemId { get; internal set; }

        /// <summary>The probability of this one and all before it.</summary>
        public float SummedProbability { get; internal set; } = -1;

        /// <summary>True if it names something to play, other than the sound that it belongs to.</summary>
        public bool IsValid => SubItemType == Type.Clip ? Clip != null : !string.IsNullOrEmpty(ItemModeAudioID) && ItemModeAudioID != Item.ObjectName;

        public override string ToString() =>
            SubItemType == Type.Item ? "ITEM: " + ItemModeAudioID : "CLIP: " + (Clip == null ? "None" : Clip.ObjectName);

        void IMadeFromText.MakeFromText(string text)
        {
            // SubItemType keeps its default, Clip, so the text alone is enough to make a playable
            // variant.
            Clip = AssetStore.Load<SoundClip>(text);
            if (Clip == null)
                throw new FormatException($"there is no recording '{text}'");
        }
    }
}
