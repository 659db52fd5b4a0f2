namespace Vantor.Game;

public enum CollectionStatus
{
    NotCompleted = 0,
    CanBeCompleted = 1,
}
