namespace Vantor.Game;

public enum CollectionIconStatus
{
    NotAvailable = 0,
    Available = 1,
}
