namespace Vantor.SDK;

/// <summary>A bound value that can report, without running anything, why its key would not resolve.</summary>
interface ICheckedBinding
{
    bool IsFilled { get; }

    /// <summary>Returns a description of the mistake, or null if there is none.</summary>
    string FindMistake();
}
