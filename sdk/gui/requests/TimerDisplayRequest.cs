namespace Vantor.SDK;

/// <summary>Requests a window that shows a running timer. The request succeeds only if the timer has finished.</summary>
public class TimerDisplayRequest : Request<TimerDisplayRequest>
{
    TimerDisplayRequest(ITimer _timer) => Timer = _timer;

    public ITimer Timer { get; }
    public string Title { get; private set; }
    public bool CanSpeedUp { get; private set; }

    /// <param name="_canSpeedUp">Applies only to a timer that can be shortened.</param>
    public static TimerDisplayRequest Create(ITimer _data, string _title, bool _canSpeedUp) =>
        new(_data) { Title = _title, CanSpeedUp = _canSpeedUp && _data is IControllableTimer };

    protected override void OnCompleted(ref RequestResult _result)
    {
        if (_result == RequestResult.Success && !Timer.IsFinished)
            _result = RequestResult.Failure;
    }
}
