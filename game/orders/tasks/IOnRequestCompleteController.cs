namespace Vantor.Game;

/// <summary>An entity that reports completed orders. Handlers compare the sender: it may be another entity.</summary>
public interface IOnRequestCompleteController
{
    event Action<DataAsset, QuestInfo> OnRequestComplete;
}
