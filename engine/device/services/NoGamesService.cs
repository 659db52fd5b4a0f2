/*
 * Reports nobody as signed in and discards achievement progress without logging it.
 */
namespace Vantor.Engine;

sealed class NoGamesService : IGamesService
{
    public bool IsSignedIn => false;
    public void ReportProgress(string achievement, double percent) { }
}
