namespace Vantor.SDK;

/// <summary>The player's own values: level, names and sessions.</summary>
public partial class Player
{
    const int longestNickname = 32, longestAvatar = 512;

    int _level = 1;
    string nickName, avatar, _IMEI;

    /// <summary>The level rose.</summary>
    public static event Action<Player> OnLevelUp;

    /// <summary>Raised when a level-up should be shown.</summary>
    public static event Action<Player, int> OnLevelUpAnimation;

    public static event Action<Player, string> OnNicknameChanged;
    public static event Action<Player, string> OnAvatarChanged;

    /// <summary>Raised when the player returns after some minutes.</summary>
    public static event Action<Player> OnNewSession;

    public int level
    {
        get => _level;
        set
        {
            var risen = value > _level;
            _level = value;
            if (risen && OnLevelUp.TryExecute(this) is { } failures)
                EngineLog.Error("Error while OnLevelUp " + failures);
        }
    }

    public string Nickname
    {
        get => nickName;
        set
        {
            nickName = !string.IsNullOrWhiteSpace(value) && value.Length > longestNickname ? value[..longestNickname] : value;
            if (IsCurrent && Loaded)
                OnNicknameChanged?.Invoke(this, nickName);
        }
    }

    /// <summary>The key of the player's picture.</summary>
    public string Avatar
    {
        get => avatar;
        set
        {
            avatar = string.IsNullOrWhiteSpace(value) || value.Length > longestAvatar ? "" : value;
            if (IsCurrent && Loaded)
                OnAvatarChanged?.Invoke(this, avatar);
        }
    }

    /// <summary>How often the game was played.</summary>
    public int sessionNumber { get; private set; }

    /// <summary>The loaded profile was empty.</summary>
    public bool IsNewProfile { get; private set; }

    /// <summary>The id of the device on which the profile was created.</summary>
    public string IMEI
    {
        get
        {
            if (string.IsNullOrWhiteSpace(_IMEI))
                _IMEI = NativeTools.IMEI;
            return _IMEI;
        }
    }

    public static void OnLevelUpAnimationCall(Player player, int level) => OnLevelUpAnimation?.Invoke(player, level);
}
