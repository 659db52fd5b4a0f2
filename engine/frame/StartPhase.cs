namespace Vantor.Engine;

/// <summary>When a start-up hook runs.</summary>
public enum StartPhase
{
    BeforeFirstScene,
    /// <summary>After the first scene's components were created and enabled, before the first WhenStarted.</summary>
    AfterFirstScene,
}
