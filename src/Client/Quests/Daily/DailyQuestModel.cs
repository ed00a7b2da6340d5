using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>What there is to do every day, and when.</summary>
public partial class DailyQuestModel : Model
{
    public bool TryGetOpenTime(int dailyQuestId, [NotNullWhen(true)] out DailyQuestOpenTime? openTime)
    {
        openTime = null;
        return false;
    }
}
