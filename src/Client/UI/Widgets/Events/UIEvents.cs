/// <summary>Events with listeners from layouts and from code.</summary>
public class UIEvent : EventSlots;
public class UIEventBool : EventSlots<bool>;
public class UIEventFloat : EventSlots<float>;
public class UIEventInt : EventSlots<int>;
public class UIEventString : EventSlots<string>;
