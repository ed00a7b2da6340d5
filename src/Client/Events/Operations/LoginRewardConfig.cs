/// <summary>What each day of the week wants.</summary>
public class LoginRewardConfig : DayTaskConfig<LoginRewardConfig>;
