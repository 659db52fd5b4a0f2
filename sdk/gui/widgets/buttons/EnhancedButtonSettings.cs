namespace Vantor.SDK;

/// <summary>How buttons of each kind feel: `content/interface/button-feel.yaml`.</summary>
public class EnhancedButtonSettings : MiniDatabase<EnhancedButtonSettings.Settings>
{
    public class Settings : MiniDatabaseSettings
    {
        /// <summary>Seconds to go in, and to come out again.</summary>
        public float Duration = 0.1f;

        /// <summary>A part of its size.</summary>
        public Vector3 PressedSize = new(0.9f);

        /// <summary>Factors of its own colour, at the beginning and at the end of the way in.</summary>
        public Color PressedStartColor = new(0, 0, 0), PressedColor = new(0.37f, 0.37f, 0.37f);

        /// <summary>The material while pressed.</summary>
        public SpriteMode Mode = SpriteMode.Additive;

        [Sound]
        public string PressSound = "tap";
    }
}
