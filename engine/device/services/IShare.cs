namespace Vantor.Engine;

/// <summary>Sends texts and pictures to other programs.</summary>
public interface IShare
{
    /// <summary>Offers a text, with a file or none; tells the result and the program chosen.</summary>
    Task<(ShareResult Result, string Target)> Share(string title, string text, string? file);
}
