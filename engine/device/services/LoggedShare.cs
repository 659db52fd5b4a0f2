/*
 * Logs each share request and returns a completed Unknown result, because no other program is
 * opened.
 */
namespace Vantor.Engine;

sealed class LoggedShare : IShare
{
    public Task<(ShareResult Result, string Target)> Share(string title, string text, string? file)
    {
        ServiceLog.Write("share", $"{title}: {text}{(file == null ? "" : " with " + file)}");
        return Task.FromResult((ShareResult.Unknown, ""));
    }
}
