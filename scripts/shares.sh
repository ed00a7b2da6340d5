# Sourced by check: several processes take the tests from one heap (tests/Shared/Shares.cs), each ends before it grows large.

# As many as there are cores, and 1 GB for each; or as CHECK_PROCESSES says.
processes() {
  local cores memory
  [ -n "${CHECK_PROCESSES:-}" ] && echo "$CHECK_PROCESSES" && return
  cores=$(nproc 2>/dev/null || sysctl -n hw.ncpu 2>/dev/null || echo 2)
  memory=$(awk '/MemAvailable/ { print int($2 / 1000000) }' /proc/meminfo 2>/dev/null || echo 4)
  [ "${memory:-4}" -lt "$cores" ] && cores=$memory
  [ "$cores" -lt 1 ] && cores=1
  echo "$cores"
}

# MB that a test process may use before it makes room for the next one: each start costs some seconds.
memory_limit() { # memory_limit PROCESSES
  local available
  available=$(awk '/MemAvailable/ { print int($2 / 1000) }' /proc/meminfo 2>/dev/null || echo 0)
  available=$((available * 7 / 10 / $1))
  [ "$available" -lt 700 ] && available=700
  [ "$available" -gt 2400 ] && available=2400
  echo "$available"
}

# One process after the other, until nothing is left in the heap. What each said stands in a file of its own.
take() { # take HEAP NUMBER FILTER
  local heap=$1 number=$2 filter=$3 tests log before round=0
  for tests in artifacts/bin/{Groundwork,Client}.Tests/release/*.Tests.dll; do
    [ "$built" = Vexal.slnx ] || [[ $tests == *"/$(basename "$built").dll" ]] || continue
    # The engine has so few tests that it doesn't pay to start more than one process for them.
    [ "$number" = 1 ] || [[ $tests != *Groundwork.Tests.dll ]] || continue
    mkdir -p "$heap/$(basename "$tests")"
    while :; do
      round=$((round + 1)) log="$heap/said.$number.$round" before=$(ls "$heap/$(basename "$tests")" | wc -l)
      rm -f "$heap/$(basename "$tests")/left.$number"
      TEST_SHARES="$heap/$(basename "$tests")" TEST_SHARE=$number dotnet test "$tests" ${filter:+--filter "$filter"} >"$log" 2>&1
      if grep -qE 'aborted|crashed' "$log"; then
        echo "  Failed The.Process.Ended [1 s]" >>"$log"
        [ "$(ls "$heap/$(basename "$tests")" | wc -l)" -gt "$before" ] && continue
      fi
      [ -e "$heap/$(basename "$tests")/left.$number" ] || break
    done
  done
}

# The sum of a column of all the last lines: "Failed!  - Failed:     1, Passed:    30, ...".
sum() { cat "${@:2}" | sed -nE "s/^(Passed|Failed)! .*$1: +([0-9]+).*/\2/p" | awk '{ all += $1 } END { print all + 0 }'; }

run_tests() { # run_tests [WORD ...]
  # Should a process end without a word, its dump tells why.
  mkdir -p artifacts/dumps
  # Tests are short, and much of their time goes into compiling. So code is compiled once and quickly, without a second mapping of each code
  # page. Threads without work sleep at once.
  export DOTNET_TieredCompilation=0 DOTNET_JITMinOpts=1 DOTNET_EnableWriteXorExecute=0 DOTNET_ThreadPool_UnfairSemaphoreSpinLimit=0
  export DOTNET_DbgEnableMiniDump=1 DOTNET_DbgMiniDumpType=1 DOTNET_DbgMiniDumpName="$PWD/artifacts/dumps/%e.%p"
  local filter="" heap="$work/heap" number passed failed crashed again
  [ $# -gt 0 ] && filter=$(printf 'FullyQualifiedName~%s|' "$@") && filter=${filter%|}
  mkdir -p "$heap"
  TEST_MEMORY=$(memory_limit "$(processes)"); export TEST_MEMORY
  for number in $(seq "$(processes)"); do take "$heap" "$number" "$filter" & done
  wait
  grep -hvE '^(Test run for|A total of|VSTest|Starting test|No test matches|No test is available|Passed! |Failed! |$)' "$heap"/said.* | grep -vE '^Additionally, path'
  passed=$(sum Passed "$heap"/said.*) failed=$(sum Failed "$heap"/said.*)
  crashed=$(cat "$heap"/said.* | grep -c 'Failed The.Process.Ended')

  # Plays talk over real sockets, and a busy machine can starve one: what fails gets a second run, alone, and must pass it.
  again=$(cat "$heap"/said.* | sed -nE 's/^ +Failed ([A-Za-z0-9_.]+).*/FullyQualifiedName~\1/p' | grep -v The.Process.Ended | sort -u | paste -sd'|')
  if [ "$crashed" = 0 ] && [ "$failed" -gt 0 ] && [ "$failed" -le 10 ] && [ -n "$again" ]; then
    echo "Once more, alone: ${again//FullyQualifiedName~/}"
    mkdir "$work/again"
    take "$work/again" 1 "$again"
    grep -hvE '^(Test run for|A total of|VSTest|Starting test|No test|Additionally|$)' "$work/again"/said.*
    if [ "$(sum Passed "$work/again"/said.*)" -gt 0 ]; then
      again=$(sum Failed "$work/again"/said.*)
      passed=$((passed + failed - again)) failed=$again
    fi
  fi
  failed=$((failed + crashed))
  [ "$crashed" = 0 ] || echo "What ended processes: $(ls -t artifacts/dumps | head -5 | paste -sd' ') in artifacts/dumps"
  [ "$((passed + failed))" = 0 ] && echo "No test ran." && failed=1
  echo "$passed passed, $failed failed"
  [ "$failed" = 0 ]
}
