namespace Vantor.Game;

/// <summary>Hangs a building's orders on the sheets below its object, one for each slot.</summary>
public class DeliveryBoardView : DeliveryViewBase
{
    protected override void Subscribe()
    {
        owner.OnGenerateTasks += Refresh;
        Refresh(owner);
    }

    protected override void Unsubscribe() => owner.OnGenerateTasks -= Refresh;

    void Refresh(object sender)
    {
        var sheets = SceneObject.GetAllBelow<BoardTaskView>(true);
        for (var i = 0; i < sheets.Count; i++)
            if (owner.Requests.Get(i) is { State: not QuestState.None } request)
                sheets[i].Init(request);
            else
                sheets[i].Hide();
    }
}
