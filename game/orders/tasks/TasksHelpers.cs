/*
 * Lets player.Tasks() stand for Game.Tasks.Get(player), adding no state of its own.
 */
namespace Vantor.Game;

public static class TasksHelpers
{
    public static Tasks Tasks(this Player player) => Game.Tasks.Get(player);
}
