namespace Vantor.Engine;

/// <summary>Sends texts and pictures to other programs.</summary>
public interface IShare
{
    /// <summary>Shares a text and optionally a file. Returns the result and the program that the player chose.</summary>
    Task<(ShareResult Result, string Target)> Share(string title, string text, string? file);
}
