using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>All sounds of the game. Its categories are what the player can switch off.</summary>
public class SoundDatabase : Database<SoundDatabase, Sound, SoundDatabase.CategorySettings>
{
    public class CategorySettings : Settings
    {
        [Stored, Description("how loud the category is, from 0 to 1")]
        float volume = 1;

        [Description("starts sounds also while nobody would hear them")]
        public bool PlayWithZeroVolume;

        [Description("from which the objects that play are made")]
        public SoundObject AudioObjectTemplate;

        [Description("uses those objects again and again")]
        public bool UsePooledSoundObjects = true;

        [Description("sounds of a sequence that overlap keep their loudness together")]
        public bool EqualPowerCrossfade;

        /// <summary>What the game takes away at the moment: 0 nothing, 1 all.</summary>
        [NonSerialized]
        public float globalVolume;

        /// <summary>The part that the game lets through.</summary>
        public float Volume
        {
            get => 1 - globalVolume;
            set => globalVolume = Math.Clamp(1 - value, 0, 1);
        }

        /// <summary>How loud its sounds are now.</summary>
        public float VolumeTotal
        {
            get => volume * Volume;
            set => Volume = value / (volume > 0 ? volume : 1);
        }
    }
}
