/*
 * Describes part effects as plain data. A named AppearEffect is a chain of Settings, and the two
 * previews are single Settings of the same kind, so a new field there serves both uses.
 */
namespace Vantor.Game;

/// <summary>How the parts of a room appear, and how they look while the player tries them.</summary>
public class SlotEffects
{
    [Description("the preview of the worn look, and that of any other look")]
    public Settings cleanPreview = new(), buildPreview = new();
    public List<AppearEffect> appearEffects = [];

    public class AppearEffect
    {
        public string name;
        [Description("played one after another")]
        public Settings[] effectOrder = [];

        /// <summary>
        /// Sums the steps because they play one after another, and adds 0.01 seconds for each.
        /// Steps of 0.1 and 0.3 give 0.11 + 0.31 = 0.42; an empty effectOrder gives 0. It is
        /// computed at every read.
        /// </summary>
        public float duration
        {
            get
            {
                var sum = 0f;
                foreach (var settings in effectOrder)
                    sum += settings.duration + 0.01f;
                return sum;
            }
        }
    }

    public class Settings
    {
        public float duration = 0.1f;
        [Description("seconds between two pulses of the colour")]
        public float cycleDelay = 0.1f;
        public bool useColors = true;
        public Color startColor = new(0, 0, 0, 1), endColor = new(0.37f, 0.37f, 0.37f, 1);
        public SpriteMode mode = SpriteMode.Additive;
        [Description("plays the slot's scale tweens")] public bool useSize = true;
        [Description("the scale to which the part grows")]
        public Vector2 size = Vector2.One;
        [Description("plays the slot's position tweens")] public bool useSlide = true;
        [Description("the offset from which the part slides into its place")]
        public Vector2 slide;
    }
}
