/*
 * Supplies the values that EnhancedButton looks up by its buttonType. The initial values below
 * also serve buttons that find no entry.
 */
namespace Vantor.SDK;

/// <summary>How buttons of each kind feel: `content/interface/button-feel.yaml`.</summary>
public class EnhancedButtonSettings : MiniDatabase<EnhancedButtonSettings.Settings>
{
    public class Settings : MiniDatabaseSettings
    {
        [Description("seconds that the press animation takes, and the release animation too")]
        public float Duration = 0.1f;

        /// <summary>
        /// Multiplied by the resting scale: 0.9 takes a resting 2 to 1.8.
        /// </summary>
        [Description("its scale while pressed, as a fraction of its size")]
        public Vector3 PressedSize = new(0.9f);

        [Description("its scale while the pointer rests on it")]
        public float HoverSize = 1;

        /// <summary>
        /// Ignored by buttons with isCustom set. A channel of 0.5 at rest ends at 0.185 with 0.37.
        /// </summary>
        [Description("multipliers of its own colour at the start and at the end of the press animation")]
        public Color PressedStartColor = new(0, 0, 0), PressedColor = new(0.37f, 0.37f, 0.37f);

        /// <summary>
        /// Normal leaves the material unchanged.
        /// </summary>
        [Description("the material while pressed")]
        public SpriteMode Mode = SpriteMode.Additive;

        [Sound]
        public string PressSound = "tap";
    }
}
