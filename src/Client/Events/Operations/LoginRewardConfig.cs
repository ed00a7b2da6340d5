/// <summary>Tasks for each day of the week.</summary>
public class LoginRewardConfig : DayTaskConfig<LoginRewardConfig>;
