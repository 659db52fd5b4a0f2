namespace Vantor.Game;

/// <summary>True once the game has run for a time since the condition started. The count is not saved.</summary>
public class PlayTimeCondition : ConditionProgressable
{
    public enum DrawingValue
    {
        Seconds = 0,
        Minutes = 1,
        Hours = 2,
        Days = 3,
    }

    [Description("in seconds")]
    public int targetPlaytime, currentPlaytime;

    [Description("the unit of the shown progress")]
    public DrawingValue drawingValue;

    public override List<string> GetLocalizationParams() => [Language.SecToTime(targetPlaytime)];

    public void SetProgress(int currentPlaytime, int targetPlaytime, DrawingValue drawingValue)
    {
        float unit = drawingValue switch
        {
            DrawingValue.Seconds => 1,
            DrawingValue.Minutes => 60,
            DrawingValue.Hours => 3600,
            DrawingValue.Days => 86400,
            _ => 0,
        };
        if (unit == 0)
            return;
        TargetValue = targetPlaytime / unit;
        CurrentValue = currentPlaytime / unit;
    }

    public void OnGlobalTickEventHandler()
    {
        if (currentPlaytime < targetPlaytime)
        {
            currentPlaytime++;
        }
        else
        {
            OnDeInit();
            IsTrue = true;
        }
        SetProgress(currentPlaytime, targetPlaytime, drawingValue);
    }

    protected override void OnInit()
    {
        OnDeInit();
        if (currentPlaytime < targetPlaytime)
            Clocks.OnTick += OnGlobalTickEventHandler;
        else
            IsTrue = true;
        SetProgress(currentPlaytime, targetPlaytime, drawingValue);
    }

    protected override void OnDeInit() => Clocks.OnTick -= OnGlobalTickEventHandler;
}
