namespace Vantor.SDK;

/// <summary>A part of the player's profile.</summary>
public abstract partial class PlayerStoredBase : SceneComponent
{
    /// <summary>How a component's state lies in the profile; saved, so the numbers never change.</summary>
    public enum SerializationSystem
    {
        /// <summary>As one document.</summary>
        LegacySingleScene = 0,
        /// <summary>As one document for all scenes and one for each.</summary>
        MultiScene = 1,
    }

    /// <summary>Whose profile it is in.</summary>
    public Player Player { get; internal set; }
}
